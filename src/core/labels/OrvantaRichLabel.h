#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/labels/OrvantaRichLabelClickRegionChecker.h"
#include "engine/scene/Node.h"
#include "engine/text/TextAlign.h"

namespace engine {
class Label;
}

namespace Orvanta {

struct RichTextSegment;

// Text with colours, pictures, figures and links, written with markup: "[fontColor=255#0#0]red[]plain". A
// text without an opening tag is shown as it stands. The setters act at the next `refresh`.
class OrvantaRichLabel : public Node {
public:
    static OrvantaRichLabel* create(const std::string& text, const std::string& fontName, float fontSize,
                                    float maxWidth);
    bool init() override;
    virtual bool init(const std::string& text, const std::string& fontName, float fontSize, float maxWidth);

    // The same text again does nothing, unless forced. With the flag no colour of the markup counts.
    void setString(const std::string& text, bool force = false, bool useDefaultColor = false);
    void refresh(bool useDefaultColor = false) { setString(m_string, true, useDefaultColor); }
    const std::string& getString() const { return m_string; }
    int getLineCount() const { return m_lineCount; }
    int getDefaultFontSize() const { return m_defaultFontSize; }
    const Vec2& getAreaSize() const { return m_areaSize; }
    // Of a text with markup, until the next one is set; a text without is a single label.
    std::vector<Label*> getLetters() const;

    virtual void setDefaultFontColor(const Color3B& color) { m_defaultFontColor = color; }
    virtual void setDefaultOutLineColor(const Color4B& color) { m_defaultOutlineColor = color; }
    // The width at which lines break (0 = never), and the height to which larger pictures are scaled down.
    virtual void setMaxLineSize(const Size& size) { m_maxLineSize = size; }
    virtual void setDefaultFontSize(int size) { m_defaultFontSize = size; }
    // Less than 1 = none.
    virtual void setDefaultOutLineSize(int size) { m_defaultOutlineSize = size; }
    virtual void setDefaultFontName(const std::string& name) { m_defaultFontName = name; }
    // Where letters and pictures of different heights stand in their line.
    virtual void setAlignmentV(TextAlign align) { m_alignV = align; }
    // Of the lines of a text without markup.
    virtual void setAlignmentH(TextAlign align) { m_alignH = align; }
    virtual void setAdditionalKerning(float points) { m_additionalKerning = points; }
    virtual void setAdditionalVKerning(float points) { m_additionalVKerning = points; }
    virtual void setAreaSize(const Vec2& size) { m_areaSize = size; }
    void setMaxHeightOfLine(float height);

    // Hears the tag of a link that is tapped.
    void setClickCallback(const std::function<void(const std::string&)>& callback) {
        m_clickChecker.setClickCallback(callback);
    }

private:
    struct Style {
        Color3B color;
        std::string fontName;
        float fontSize;
        Color4B outlineColor;
        int outlineSize;
        std::optional<Color3B> underline;
    };
    // What is laid out so far, from the top down.
    struct Flow {
        std::vector<Node*> line;
        float lineHeight = 0;
        float nextX = 0;
        float width = 0;
        float height = 0;
        float lowestLine = 0;
    };

    void showPlainText();
    void showSegments(const std::vector<RichTextSegment>& segments, bool useDefaultColor);
    void showSegment(const RichTextSegment& segment, bool useDefaultColor);
    // Opens and closes links that span several segments.
    void trackLink(const RichTextSegment& segment);
    void openLink(const std::string& tag);
    void closeLink();

    void addPicture(const RichTextSegment& segment);
    void addArmature(const RichTextSegment& segment);
    void addText(const std::string& text, const Style& style);
    Label* addLetter(const std::string& letter, const Style& style);
    Label* _createLabel(const std::string& text, const std::string& fontName, float fontSize,
                        float width) const;

    Style takeStyle(const RichTextSegment& segment);
    void takeDefaults(const RichTextSegment& segment);
    Color3B fixColor(const std::string& color);
    Color3B changeDefaultColor(const std::string& color);

    void _pushNode(Node* node, float leastLineHeight, float scale);
    void _setLineNodeVecPosY();

    Color3B m_defaultFontColor;
    Color4B m_defaultOutlineColor{0, 0, 0};
    int m_defaultOutlineSize = -1;
    Size m_maxLineSize{300, 40};
    int m_defaultFontSize = 24;
    std::string m_defaultFontName;
    TextAlign m_alignV = TextAlign::center;
    TextAlign m_alignH = TextAlign::center;
    float m_additionalKerning = 0;
    float m_additionalVKerning = 0;
    Vec2 m_areaSize;
    bool m_hasMaxLineHeight = false;
    // Once a tag has set it, for all later text.
    bool m_useFixedColor = false;
    Color3B m_fixedColor;

    std::string m_string;
    int m_lineCount = 0;
    RefPtr<Node> m_contentNode;
    Flow m_flow;
    RegionDef m_openLink;
    OrvantaRichLabelClickRegionChecker m_clickChecker;
};

}  // namespace Orvanta
