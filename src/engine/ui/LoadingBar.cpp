/*
 * Shows a picture up to a share of its width, keeping the percentage apart from the picture so
 * that either can change first.
 */
#include "engine/ui/LoadingBar.h"

#include "engine/ui/WidgetPicture.h"

namespace engine {

LoadingBar* LoadingBar::create(const std::string& picture, float percent) {
    return createObject<LoadingBar>(picture, percent);
}

LoadingBar::LoadingBar() : m_picture(addPicture()) {}

bool LoadingBar::init(const std::string& picture, float percent) {
    if (!Widget::init()) return false;
    setPercent(percent);
    loadTexture(picture);
    return true;
}

void LoadingBar::loadTexture(const std::string& name) {
    m_picture->load(name);
    followPicture(*m_picture);
}

void LoadingBar::setPercent(float percent) {
    // clamp would let not-a-number through, as all comparisons with it are false.
    m_percent = std::isnan(percent) ? 0 : std::clamp(percent, 0.f, 100.f);
    fitPictures();
}

void LoadingBar::fitPictures() {
    // The share runs from 0 to 1: 25 percent is 0.25.
    m_picture->fill(getContentSize(), m_percent / 100);
}

}  // namespace engine
