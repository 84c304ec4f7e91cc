#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/text/TextNode.h"
#include "engine/ui/Widget.h"

namespace engine {

// A line of typed text. One field at a time is attached to the keyboard.
class TextField : public Widget, public TextNode {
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
    const std::string& getString() const override;
    void setTextColor(const Color4B& color) override;
    void setPlaceHolder(const std::string& text);
    const std::string& getPlaceHolder() const;
    void setPlaceHolderColor(const Color4B& color);
    void setFontName(const std::string& font);
    void setFontSize(float size);
    // In characters; limits what is typed.
    void setMaxLengthEnabled(bool enabled);
    void setMaxLength(int characters);
    int getMaxLength() const;
    void setPasswordEnabled(bool hidden);
    void addEventListener(Handler handler);

    void attach();
    void detach();
    bool isAttached() const;
    // The field that the keyboard writes to, or null.
    static TextField* getAttached();
    // From the keyboard, and from tests.
    void insertText(const std::string& utf8);
    void deleteBackward();

    void onTouchEnded(Touch* touch, Event* event) override;
    void onExit() override;

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
