/*
 * Shows a single picture from a name or a texture, whole or with a stretching middle. Each load
 * sets the middle anew and then lets the widget follow the picture's size.
 */
#include "engine/ui/ImageView.h"

#include "engine/ui/WidgetPicture.h"

namespace engine {

ImageView* ImageView::create(const std::string& file) {
    return createObject<ImageView>(file);
}

ImageView::ImageView() : m_picture(addPicture()) {}

bool ImageView::init(const std::string& file) {
    if (!Widget::init()) return false;
    loadTexture(file);
    return true;
}

void ImageView::loadTexture(const std::string& name) {
    m_picture->load(name);
    applyInsets();
    followPicture(*m_picture);
}

void ImageView::loadTexture(Texture* texture) {
    // The frame covers the whole texture; null shows no picture.
    m_picture->show(texture ? SpriteFrame::create(texture, {{0, 0}, texture->getContentSize()}) : nullptr);
    applyInsets();
    followPicture(*m_picture);
}

void ImageView::setNineSliceEnabled(bool enabled) {
    m_nineSlice = enabled;
    applyInsets();
}

void ImageView::setCapInsets(const Rect& insets) {
    m_insets = insets;
    applyInsets();
}

void ImageView::applyInsets() {
    // The default middle depends on the picture, so each load computes it again: 90 x 60 gives a
    // middle of 30 x 20 at (30, 20).
    const Size third = m_picture->getPictureSize() * (1 / 3.f);
    const Rect middle = m_insets.size == Size() ? Rect({third.width, third.height}, third) : m_insets;
    m_picture->setMiddle(m_nineSlice ? middle : Rect());
}

void ImageView::fitPictures() {
    m_picture->fill(getContentSize());
}

}  // namespace engine
