/*
 * Edits one line of text and shows it through a label. The event dispatcher's text target decides
 * which field is attached; no field stores that itself, so two cannot be attached at once. Typed
 * text arrives in insertText and deleteBackward, which change the stored text through setString
 * and then tell the handler. Changes of text, look or attachment pass through showText, which
 * rebuilds the label and calls fitText.
 */
#include "engine/ui/TextField.h"

#include "engine/base/Unicode.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Renderer.h"
#include "engine/text/Label.h"
#include "engine/ui/WidgetFont.h"

namespace engine {

namespace {

// Before every window, so that no layer can hide a tap from the open field.
constexpr int kFirstOfAll = -1000000;

std::u32string decode(const std::string& text) {
    std::u32string letters;
    utf8ToUtf32(text, letters);
    return letters;
}

std::string encode(const std::u32string& letters) {
    std::string text;
    utf32ToUtf8(letters, text);
    return text;
}

}  // namespace

TextField* TextField::create(const std::string& placeholder, const std::string& font, float fontSize) {
    return createObject<TextField>(placeholder, font, fontSize);
}

// m_fontSize is declared before m_label, so its default is already set when the label is created.
TextField::TextField() : m_label(Label::createWithSystemFont("", "", m_fontSize)) {
    setAnchorPoint({0.5f, 0.5f});
    m_label->setAnchorPoint({0, 0.5f});
    addProtectedChild(m_label);
    setTouchEnabled(true);
}

// Clears the target directly instead of calling detach, so no handler runs for a dying field. The
// listener has to go too, as its callback holds a plain pointer to this field.
TextField::~TextField() {
    if (isAttached()) events().setTextTarget(nullptr);
    if (m_elsewhere) events().removeListener(m_elsewhere);
}

bool TextField::init(const std::string& placeholder, const std::string& font, float fontSize) {
    if (!Widget::init()) return false;
    m_font = font;
    m_placeholder = placeholder;
    // Comes last because it applies the stored font and shows the stored placeholder.
    setFontSize(fontSize);
    return true;
}

void TextField::setString(const std::string& text) {
    m_text = text;
    showText();
}

void TextField::setTextColor(const Color4B& color) {
    m_textColor = color;
    showText();
}

void TextField::setPlaceHolder(const std::string& text) {
    m_placeholder = text;
    showText();
}

void TextField::setPlaceHolderColor(const Color4B& color) {
    m_placeholderColor = color;
    showText();
}

void TextField::setFontName(const std::string& font) {
    m_font = font;
    setFontSize(m_fontSize);
}

void TextField::setFontSize(float size) {
    m_fontSize = size;
    setWidgetFont(*m_label, m_font, size);
    showText();
}

void TextField::setPasswordEnabled(bool hidden) {
    m_secret = hidden;
    showText();
}

TextField* TextField::getAttached() {
    return dynamic_cast<TextField*>(events().getTextTarget());
}

void TextField::attach() {
    if (!isRunning() || isAttached()) return;
    const RefPtr<TextField> held(this);
    if (TextField* other = getAttached()) other->detach();
    // Detaching the other field ran its handler, which may have taken this field off stage or
    // attached another one.
    if (!isRunning() || getAttached()) return;  // the other field's handler decided otherwise
    events().setTextTarget(this);
    listenForTapsElsewhere();
    showText();
    send(EventType::attached);
}

void TextField::detach() {
    if (!isAttached()) return;
    // The target is cleared before showText, which would otherwise still draw the cursor.
    events().setTextTarget(nullptr);
    events().removeListener(m_elsewhere);
    showText();
    send(EventType::detached);
}

void TextField::listenForTapsElsewhere() {
    if (!m_elsewhere) {
        m_elsewhere = TouchListener::create();
        m_elsewhere->onTouchBegan = [this](Touch* touch, Event*) {
            if (!hitTest(touch->getLocation())) detach();
            // The touch is not claimed, so a tap that closes the field can still work on what lies
            // under it.
            return false;
        };
    }
    events().addListener(m_elsewhere, kFirstOfAll);
}

void TextField::insertText(const std::string& utf8) {
    const std::size_t lineEnd = utf8.find('\n');
    std::u32string letters = decode(m_text), typed = decode(utf8.substr(0, lineEnd));
    // With a limit of 10 and 8 letters present, 5 typed ones are cut to 2. The inner minimum keeps
    // the unsigned subtraction from wrapping when the text is already longer than the limit: 12
    // letters give 10 - 10 = 0.
    if (m_limited)
        typed.resize(
            std::min(typed.size(), m_maxLength - std::min<std::size_t>(m_maxLength, letters.size())));
    const RefPtr<TextField> held(this);
    if (!typed.empty()) {
        setString(encode(letters + typed));
        send(EventType::inserted);
    }
    // What follows the line break is dropped: "ab\ncd" inserts "ab" and closes the field.
    if (lineEnd != std::string::npos) finishText();
}

void TextField::deleteBackward() {
    // Works on code points, so a letter of several UTF-8 bytes goes as a whole.
    std::u32string letters = decode(m_text);
    if (letters.empty()) return;
    letters.pop_back();
    setString(encode(letters));
    send(EventType::deletedBackward);
}

void TextField::send(EventType type) {
    const RefPtr<TextField> held(this);
    if (const Handler handler = m_handler) handler(this, type);
}

void TextField::showText() {
    const bool empty = m_text.empty();
    // Stars and cursor exist in the label alone; m_text stays as typed. An attached empty field
    // shows just the cursor, in the text colour, instead of the placeholder.
    std::string shown = m_secret ? std::string(decode(m_text).size(), '*') : m_text;
    if (isAttached()) shown += '|';
    m_label->setString(shown.empty() ? m_placeholder : shown);
    m_label->setTextColor(empty && !isAttached() ? m_placeholderColor : m_textColor);
    fitText();
}

void TextField::setContentSize(const Size& size) {
    m_hasOwnSize = true;
    Widget::setContentSize(size);
    fitText();
}

void TextField::fitText() {
    const Size text = m_label->getContentSize();
    // The base method is called because the field's own one would set m_hasOwnSize and stop it
    // from following the text.
    if (!m_hasOwnSize) Widget::setContentSize(text);
    const Size area = getContentSize();
    // Text 130 wide in an area of 100 starts at -30, so its end is in view; shorter text starts at
    // 0.
    m_label->setPosition(std::min(0.f, area.width - text.width), area.height / 2);
}

void TextField::onExit() {
    detach();
    Widget::onExit();
}

void TextField::beforeDraw(Renderer& renderer) {
    if (m_hasOwnSize) renderer.clip({{0, 0}, getContentSize()});
}

}  // namespace engine
