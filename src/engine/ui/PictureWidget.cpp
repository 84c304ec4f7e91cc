/*
 * Decides whether a widget follows its picture's size or keeps one that was set. m_hasOwnSize
 * holds the choice, and both ways end in fitPictures.
 */
#include "engine/ui/PictureWidget.h"

#include "engine/ui/WidgetPicture.h"

namespace engine {

PictureWidget::PictureWidget() {
    setAnchorPoint({0.5f, 0.5f});
}

void PictureWidget::setContentSize(const Size& size) {
    m_hasOwnSize = true;
    Widget::setContentSize(size);
    fitPictures();
}

void PictureWidget::usePictureSize() {
    m_hasOwnSize = false;
    // Calls the base directly, as the override here would mark the size as the widget's own.
    Widget::setContentSize(m_pictureSize);
    fitPictures();
}

WidgetPicture* PictureWidget::addPicture(int localZOrder) {
    const RefPtr<WidgetPicture> picture = adopt(new WidgetPicture);
    addProtectedChild(picture, localZOrder);
    return picture;
}

void PictureWidget::followPicture(const WidgetPicture& picture) {
    m_pictureSize = picture.getPictureSize();
    m_hasOwnSize ? fitPictures() : usePictureSize();
}

}  // namespace engine
