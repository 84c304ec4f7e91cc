#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// Rich texts below each other, in columns. The setters act at the next text.
class MultiLabels : public Node {
public:
    static MultiLabels* create(int fontSize, const Color3B& fontColor, int maxWidth, int lineSpacing);
    using Node::init;
    bool init(int fontSize, const Color3B& fontColor, int maxWidth, int lineSpacing);

    // One text, cut at each separator.
    void setString(const std::string& text, int linesPerColumn, int columnWidth);
    // Empty texts are left out.
    void setStrings(const std::vector<std::string>& lines, int linesPerColumn, int columnWidth);

    void setSeparator(const std::string& separator) { m_separator = separator; }
    void setFontSize(int size) { m_fontSize = size; }
    // 0 = lines never wrap.
    void setMaxWidth(int width) { m_maxWidth = width; }
    void setLineSpacing(int spacing) { m_lineSpacing = spacing; }
    void setFontColor(const Color3B& color) { m_fontColor = color; }
    void setOutLineColor(const Color4B& color) { m_outLineColor = color; }
    void setOutLineSize(int size) { m_outLineSize = size; }
    void setAdditionalKerning(float points) { m_additionalKerning = points; }
    void setLineNum(int count) { m_lineNum = count; }
    // Lines on the screen, with those that a wrapped text takes.
    int getLineNum() const { return m_lineNum; }
    int getLineHeight() const { return m_fontSize + m_lineSpacing; }

private:
    // Returns the lines that the text takes.
    int addLine(const std::string& text, const Vec2& position);

    int m_fontSize = 0;
    int m_maxWidth = 0;
    int m_lineSpacing = 0;
    Color3B m_fontColor;
    Color4B m_outLineColor{0, 0, 0};
    int m_outLineSize = 2;
    int m_lineNum = 1;
    float m_additionalKerning = 0;
    std::string m_separator = "@";
};

}  // namespace Orvanta
