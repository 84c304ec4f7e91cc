#pragma once

#include <string>

#include "engine/text/Label.h"
#include "engine/ui/Widget.h"

namespace engine {

// A text among widgets.
class TextWidget : public Widget, public TextNode {
public:
    static TextWidget* create(const std::string& text = "", const std::string& font = "",
                              float fontSize = 20);
    TextWidget();
    using Widget::init;
    bool init(const std::string& text, const std::string& font, float fontSize);

    void setString(const std::string& text) override;
    const std::string& getString() const override;
    void setTextColor(const Color4B& color) override;
    void setFontSize(float size);
    float getFontSize() const;
    void setFontName(const std::string& font);
    void setTextAlignment(TextAlign horizontal, TextAlign vertical = TextAlign::start);
    // (0, 0) = as large as the text.
    void setTextAreaSize(const Size& size);
    void enableOutline(const Color4B& color, int size);
    Label* getLabel() const { return m_label; }

    Size getContentSize() const override;

private:
    Label* m_label = nullptr;
};

}  // namespace engine
