/*
 * Declares a widget that shows text through a label and takes its size from it. A size given from
 * outside is a request for a text area; the widget's actual size is whatever the label then
 * reports.
 */
#pragma once

#include <string>

#include "engine/text/TextAlign.h"
#include "engine/text/TextNode.h"
#include "engine/ui/Widget.h"

namespace engine {

class Label;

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
    const Color4B& getTextColor() const;
    void setFontSize(float size);
    float getFontSize() const { return m_fontSize; }
    void setTextAlignment(TextAlign horizontal, TextAlign vertical = TextAlign::start);
    // (0, 0) = as large as the text.
    void setTextAreaSize(const Size& size);
    void enableOutline(const Color4B& color, int size);

    // Means the text's area.
    void setContentSize(const Size& size) override { setTextAreaSize(size); }

private:
    void followText();

    // Has to stay before m_label, whose initialiser in the constructor reads it.
    float m_fontSize = 20;
    // A plain pointer to a protected child.
    Label* m_label;
    std::string m_font;
};

}  // namespace engine
