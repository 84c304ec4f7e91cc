#pragma once

#include <functional>
#include <string>

#include "engine/events/TextTarget.h"
#include "engine/text/TextNode.h"
#include "engine/ui/Widget.h"

namespace engine {

class Label;

// A line of typed text. One field at a time is attached to the keyboard: a tap or `attach` opens it; another
// field, a tap elsewhere, return, or leaving the stage closes it.
class TextField : public Widget, public TextNode, public TextTarget {
public:
    enum class EventType { attached = 0, detached = 1, inserted = 2, deletedBackward = 3 };
    using Handler = std::function<void(Ref* sender, EventType type)>;

    static TextField* create(const std::string& placeholder = "", const std::string& font = "",
                             float fontSize = 20);
    TextField();
    ~TextField() override;
    using Widget::init;
    bool init(const std::string& placeholder, const std::string& font, float fontSize);

    // Fires no event.
    void setString(const std::string& text) override;
    const std::string& getString() const override { return m_text; }
    void setTextColor(const Color4B& color) override;
    void setPlaceHolder(const std::string& text);
    void setPlaceHolderColor(const Color4B& color);
    void setFontName(const std::string& font);
    void setFontSize(float size);
    // In characters; limits what is typed.
    void setMaxLengthEnabled(bool enabled) { m_limited = enabled; }
    void setMaxLength(int characters) { m_maxLength = characters; }
    // Shows a star for each letter.
    void setPasswordEnabled(bool hidden);
    void addEventListener(Handler handler) { m_handler = std::move(handler); }

    // Does nothing off stage.
    void attach();
    void detach();
    bool isAttached() const { return getAttached() == this; }
    // The field that the keyboard writes to, or null.
    static TextField* getAttached();

    // From the keyboard, and from tests. A line break in the text ends the input.
    void insertText(const std::string& utf8) override;
    void deleteBackward() override;
    void finishText() override { detach(); }

    // As large as the text until a size is set; a longer text then shows its end.
    void setContentSize(const Size& size) override;
    void onExit() override;
    void beforeDraw(Renderer& renderer) override;

protected:
    void onTapped() override { attach(); }

private:
    void listenForTapsElsewhere();
    void send(EventType type);
    void showText();
    void fitText();

    Handler m_handler;
    RefPtr<TouchListener> m_elsewhere;
    float m_fontSize = 20;
    Label* m_label;
    std::string m_text;
    std::string m_placeholder;
    std::string m_font;
    Color4B m_textColor;
    Color4B m_placeholderColor{128, 128, 128};
    int m_maxLength = 0;
    bool m_limited = false;
    bool m_secret = false;
    bool m_hasOwnSize = false;
};

}  // namespace engine
