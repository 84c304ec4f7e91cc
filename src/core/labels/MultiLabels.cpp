/*
 * Lays several rich texts out in rows and columns. setString cuts one text and hands the parts to
 * setStrings, which drops the old children, works out a place for each text and lets addLine
 * create it. m_lineNum is both the running place and the final count.
 */
#include "core/labels/MultiLabels.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {

MultiLabels* MultiLabels::create(int fontSize, const Color3B& fontColor, int maxWidth, int lineSpacing) {
    return createObject<MultiLabels>(fontSize, fontColor, maxWidth, lineSpacing);
}

bool MultiLabels::init(int fontSize, const Color3B& fontColor, int maxWidth, int lineSpacing) {
    m_fontSize = fontSize;
    m_fontColor = fontColor;
    m_maxWidth = maxWidth;
    m_lineSpacing = lineSpacing;
    return Node::init();
}

void MultiLabels::setString(const std::string& text, int linesPerColumn, int columnWidth) {
    setStrings(splitToStringVector(text, m_separator), linesPerColumn, columnWidth);
}

void MultiLabels::setStrings(const std::vector<std::string>& lines, int linesPerColumn, int columnWidth) {
    removeAllChildren();
    // At least 1, as the count divides below.
    linesPerColumn = std::max(linesPerColumn, 1);
    m_lineNum = 0;
    for (const std::string& line : lines) {
        if (line.empty()) continue;
        const int column = m_lineNum / linesPerColumn;
        const int row = m_lineNum % linesPerColumn;
        const Vec2 place(static_cast<float>(column * columnWidth),
                         static_cast<float>(-row * (m_fontSize + m_lineSpacing)));
        // A text that wraps into two lines moves the next one on by two rows.
        m_lineNum += addLine(line, place);
    }
    setAllGlobalZOrder(getGlobalZOrder());
}

int MultiLabels::addLine(const std::string& text, const Vec2& position) {
    OrvantaRichLabel* label =
        TTFLabelHelper::createRichLabel("", static_cast<float>(m_fontSize), static_cast<float>(m_maxWidth));
    label->setAlignmentH(TextAlign::start);
    label->setDefaultFontColor(m_fontColor);
    // The top left corner is the anchor, so a text that wraps grows downwards from its row.
    label->setAnchorPoint(Vec2(0, 1));
    label->setAdditionalKerning(m_additionalKerning);
    label->setDefaultOutLineColor(m_outLineColor);
    label->setDefaultOutLineSize(m_outLineSize);
    label->setString(text);
    label->setPosition(position);
    addChild(label);
    // At least 1, or the next text would land on the same place.
    return std::max(label->getLineCount(), 1);
}

}  // namespace Orvanta
