/*
 * Shows one of up to three stacked pictures, depending on whether the button is bright and
 * highlighted. The normal picture gives the widget its size, and the others are stretched over it.
 * Each change of state or of a secondary picture ends in showState, which alone decides what is
 * visible.
 */
#include "engine/ui/Button.h"

#include "engine/ui/WidgetPicture.h"

namespace engine {

Button* Button::create(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    return createObject<Button>(normal, pressed, disabled);
}

Button::Button() : m_normal(addPicture()) {
    setTouchEnabled(true);
}

bool Button::init(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    if (!Widget::init()) return false;
    loadTextures(normal, pressed, disabled);
    return true;
}

void Button::loadTextures(const std::string& normal, const std::string& pressed,
                          const std::string& disabled) {
    loadTextureNormal(normal);
    loadTexturePressed(pressed);
    loadTextureDisabled(disabled);
}

void Button::loadTextureNormal(const std::string& file) {
    m_normal->load(file);
    followPicture(*m_normal);
}

void Button::loadTexturePressed(const std::string& file) {
    load(m_pressed, file);
}

void Button::loadTextureDisabled(const std::string& file) {
    load(m_disabled, file);
}

void Button::load(WidgetPicture*& picture, const std::string& file) {
    // Without a file there is no need for a child; an existing picture still goes on, so that an
    // empty name can clear it.
    if (!picture && file.empty()) return;
    if (!picture) picture = addPicture();
    picture->load(file);
    // A picture just added hasn't been fitted to the widget yet.
    fitPictures();
    showState();
}

void Button::setBright(bool bright) {
    Widget::setBright(bright);
    showState();
}

void Button::setHighlighted(bool highlighted) {
    Widget::setHighlighted(highlighted);
    showState();
}

void Button::fitPictures() {
    for (WidgetPicture* picture : {m_normal, m_pressed, m_disabled})
        if (picture) picture->fill(getContentSize());
}

void Button::showState() {
    // Not being bright outranks being highlighted.
    WidgetPicture* shown = !isBright() ? m_disabled : isHighlighted() ? m_pressed : m_normal;
    if (!shown || shown->isEmpty()) shown = m_normal;
    for (WidgetPicture* picture : {m_normal, m_pressed, m_disabled})
        if (picture) picture->setVisible(picture == shown);
}

}  // namespace engine
