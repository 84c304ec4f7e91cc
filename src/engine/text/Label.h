#pragma once

#include <memory>
#include <string>

#include "engine/scene/Node.h"
#include "engine/text/TextAlign.h"
#include "engine/text/TextNode.h"

namespace engine {

struct FontConfig {
    std::string file;
    float size = 0;
    int outline = 0;
};

// One text in a font file, the system font or a bitmap font. All sizes are right in the statement after a
// setter, also off stage. Its anchor is the middle.
class Label : public Node, public TextNode {
public:
    // Null when the file is no readable font.
    static Label* createWithTTF(const std::string& text, const std::string& fontFile, float fontSize,
                                const Size& dimensions = Size(), TextAlign horizontal = TextAlign::start,
                                TextAlign vertical = TextAlign::start);
    static Label* createWithTTF(const FontConfig& font, const std::string& text);
    // Never null. Uses the fallback font file; without one letters are boxes.
    static Label* createWithSystemFont(const std::string& text, const std::string& fontName, float fontSize,
                                       const Size& dimensions = Size(),
                                       TextAlign horizontal = TextAlign::start,
                                       TextAlign vertical = TextAlign::start);
    // A missing font gives a label without letters, and a log line.
    static Label* createWithBMFont(const std::string& fontFile, const std::string& text,
                                   TextAlign horizontal = TextAlign::start, int maxLineWidth = 0,
                                   const Vec2& imageOffset = Vec2());
    static void setSystemFontFile(const std::string& fontFile);
    Label();
    ~Label() override;

    void setString(const std::string& text) override;
    const std::string& getString() const override;

    const FontConfig& getFontConfig() const;
    bool setFontConfig(const FontConfig& font);
    void setSystemFontSize(float size);
    float getSystemFontSize() const;
    bool setBMFontFile(const std::string& fontFile);

    void setAlignment(TextAlign horizontal, TextAlign vertical);
    void setHorizontalAlignment(TextAlign horizontal);
    void setVerticalAlignment(TextAlign vertical);
    TextAlign getHorizontalAlignment() const;
    TextAlign getVerticalAlignment() const;
    // 0 = automatic.
    void setDimensions(float width, float height);
    Size getDimensions() const;
    // 0 = no wrapping.
    void setMaxLineWidth(float width);
    float getMaxLineWidth() const;
    void setLineBreakWithoutSpace(bool anywhere);
    void setAdditionalKerning(float points);
    float getAdditionalKerning() const;
    void setLineHeight(float height);
    float getLineHeight() const;

    // Multiplies with the node's colour.
    void setTextColor(const Color4B& color) override;
    const Color4B& getTextColor() const;
    // Keeps its own colour and changes no size; a size of 0 or less means none.
    void enableOutline(const Color4B& color, int size);

    Size getContentSize() const override;
    // Holds until the text or its look changes.
    void setContentSize(const Size& size) override;
    // On every later set of the text: scale = fit width / content width if wider, else 1. Both sides
    // above 10.
    void setFitArea(const Size& area);
    // Pen position after the last letter, without the final additional kerning.
    Vec2 getPenPosition() const;
    int getLineCount() const;
    // Lowest y of any letter of a line, in label space; its base line when no letter is visible.
    float getLineBottom(int line) const;

    void draw(Renderer& renderer) override;

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
