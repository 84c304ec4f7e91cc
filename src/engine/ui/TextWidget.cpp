/*
 * Wraps a label as a widget and keeps the widget's size equal to the label's. Changes of text,
 * font size or text area go to the label first and then through followText, which copies the
 * resulting size back. The text and its colour are stored in the label alone, so the getters read
 * them there.
 */
#include "engine/ui/TextWidget.h"

#include "engine/text/Label.h"
#include "engine/ui/WidgetFont.h"

namespace engine {

TextWidget* TextWidget::create(const std::string& text, const std::string& font, float fontSize) {
    return createObject<TextWidget>(text, font, fontSize);
}

TextWidget::TextWidget() : m_label(Label::createWithSystemFont("", "", m_fontSize)) {
    setAnchorPoint({0.5f, 0.5f});
    m_label->setAnchorPoint({0, 0});
    addProtectedChild(m_label);
}

bool TextWidget::init(const std::string& text, const std::string& font, float fontSize) {
    if (!Widget::init()) return false;
    m_font = font;
    // Needs m_font, which is applied to the label together with the size.
    setFontSize(fontSize);
    setString(text);
    return true;
}

void TextWidget::setString(const std::string& text) {
    m_label->setString(text);
    followText();
}

const std::string& TextWidget::getString() const {
    return m_label->getString();
}

void TextWidget::setTextColor(const Color4B& color) {
    m_label->setTextColor(color);
}

const Color4B& TextWidget::getTextColor() const {
    return m_label->getTextColor();
}

void TextWidget::setFontSize(float size) {
    m_fontSize = size;
    setWidgetFont(*m_label, m_font, size);
    followText();
}

void TextWidget::setTextAlignment(TextAlign horizontal, TextAlign vertical) {
    m_label->setAlignment(horizontal, vertical);
}

void TextWidget::setTextAreaSize(const Size& size) {
    m_label->setDimensions(size.width, size.height);
    followText();
}

void TextWidget::enableOutline(const Color4B& color, int size) {
    m_label->enableOutline(color, size);
}

void TextWidget::followText() {
    // Calls the base method on purpose: this class's setContentSize sets the text area, which
    // leads back here without end.
    Widget::setContentSize(m_label->getContentSize());
}

}  // namespace engine
