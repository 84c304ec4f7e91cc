/*
 * Shows a text with markup as a flow of single pieces: letters, pictures and armatures. setString
 * parses the text; without segments it makes one plain label, otherwise showSegment turns each
 * segment into pieces. Each piece passes through _pushNode, which sets its x and collects it in
 * m_flow.line, until _setLineNodeVecPosY closes the line and sets the heights. Setters that change
 * the look must run before setString, since pieces aren't restyled later.
 */
#include "core/labels/OrvantaRichLabel.h"

#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/base/Numbers.h"
#include "engine/base/Unicode.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

constexpr int kFixedPlaceTag = 996;  // the flow doesn't move it sideways

float toNumber(const std::string& text) {
    return static_cast<float>(readNumber(text));
}

// Stops at the first character that doesn't fit a whole number: "24.5" gives 24, and a text
// without a number gives 0.
int toInt(const std::string& text) {
    return static_cast<int>(std::strtol(text.c_str(), nullptr, 10));
}

// Bytes of the character that starts with this one.
std::size_t characterLength(char first) {
    // A plain char may be signed; without the cast a lead byte such as 0xE4 would be negative and
    // count as one byte instead of three.
    const auto lead = static_cast<unsigned char>(first);
    if (lead >= 0xFC) return 6;
    if (lead >= 0xF8) return 5;
    if (lead >= 0xF0) return 4;
    if (lead >= 0xE0) return 3;
    return lead >= 0xC0 ? 2 : 1;
}

// Bytes of the line break at this place, or 0.
std::size_t lineBreakLength(const std::string& text, std::size_t place) {
    if (text[place] == '\n') return 1;
    // At the last byte substr returns a single character, which matches neither pair.
    const std::string pair = text.substr(place, 2);
    return pair == "\\n" || pair == "/n" ? 2 : 0;
}

Sprite* addUnderline(Label& letter, const Color3B& color) {
    Sprite* line = Sprite::create("UI/underline.png");
    if (!line) return nullptr;
    const float width = letter.getContentSize().width;
    line->setColor(color);
    // The line is stretched to the letter: a 20 wide letter and a 4 wide picture give a scale of
    // 5. As a child of the letter it moves and shrinks along with it.
    line->setScaleX(width / line->getContentSize().width);
    line->setPosition(width / 2, letter.getLineBottom(0));
    letter.addChild(line);
    return line;
}

// Letters without a tail would lift it.
void levelUnderlines(const std::vector<Sprite*>& lines) {
    float lowest = std::numeric_limits<float>::max();
    // The heights count within each letter, so one value serves letters on different lines.
    for (const Sprite* line : lines) lowest = std::min(lowest, line->getPositionY());
    for (Sprite* line : lines) line->setPositionY(lowest);
}

bool isSpace(const Node* piece) {
    const auto* letter = dynamic_cast<const Label*>(piece);
    return letter && letter->getString() == " ";
}

// Chinese has no words to keep whole: its letters take three bytes or more.
bool isPartOfWord(const Node* piece) {
    // One or two bytes cover Latin letters, digits and the like. Pictures and armatures are no
    // labels and so end a word.
    const auto* letter = dynamic_cast<const Label*>(piece);
    return letter && letter->getString().size() < 3 && !isSpace(piece);
}

bool isClosing(const Node* piece) {
    const auto* label = dynamic_cast<const Label*>(piece);
    std::u32string letter;
    // False for a piece with several characters or with bytes that don't decode.
    return label && utf8ToUtf32(label->getString(), letter) && letter.size() == 1 && isClosingMark(letter[0]);
}

// Takes the letters that `next` continues off the line's end, unless they fill the line.
std::vector<Node*> takeBegunWord(std::vector<Node*>& line, const Node* next) {
    // The line must not be empty. A closing mark takes only the piece before it along; otherwise
    // the search runs back to the last piece that is no part of a word. With "ab cd" on the line
    // and "e" next, "cd" is taken and "ab " stays.
    const auto start =
        isClosing(next) ? line.end() - 1 : std::find_if_not(line.rbegin(), line.rend(), isPartOfWord).base();
    // A word that fills the whole line stays, since moving it would leave an empty line and gain
    // no room.
    if (!(isPartOfWord(next) || isClosing(next)) || start == line.begin()) return {};
    std::vector<Node*> word(start, line.end());
    line.erase(start, line.end());
    return word;
}

float getRightEdge(const Node* piece) {
    // Holds for pieces anchored at their left edge, as _pushNode and _setLineNodeVecPosY leave
    // them.
    return piece->getPositionX() + piece->getContentSize().width * piece->getScale();
}

}  // namespace

OrvantaRichLabel* OrvantaRichLabel::create(const std::string& text, const std::string& fontName,
                                           float fontSize, float maxWidth) {
    return createObject<OrvantaRichLabel>(text, fontName, fontSize, maxWidth);
}

bool OrvantaRichLabel::init() {
    if (!Node::init()) return false;
    // The content node marks a label that is set up; a second call must not add another.
    if (m_contentNode) return true;
    m_contentNode = Node::create();
    m_contentNode->setCascadeOpacityEnabled(true);
    addChild(m_contentNode);
    setCascadeOpacityEnabled(true);
    setAnchorPoint(Vec2(0.5f, 0.5f));
    return true;
}

bool OrvantaRichLabel::init(const std::string& text, const std::string& fontName, float fontSize,
                            float maxWidth) {
    if (m_contentNode) return true;
    if (!init()) return false;
    m_defaultFontName = fontName;
    m_defaultFontSize = static_cast<int>(fontSize);
    // Until setMaxHeightOfLine is called, a piece may be twice the font size high: size 20 allows
    // 40.
    m_maxLineSize = Size(maxWidth, 2 * fontSize);
    setString(text);
    return true;
}

void OrvantaRichLabel::setMaxHeightOfLine(float height) {
    m_maxLineSize.height = height;
    // Tells a height set on purpose from the one that init derives; plain text heeds only the
    // former.
    m_hasMaxLineHeight = true;
}

void OrvantaRichLabel::setString(const std::string& text, bool force, bool useDefaultColor) {
    // The same text is not built again, so a changed look shows only with force.
    if (text == m_string && !force) return;
    m_string = text;
    // A fixed colour ends with its text, while defaults changed by the markup stay for the next
    // one.
    m_useFixedColor = false;
    m_contentNode->removeAllChildren();
    // The regions hold indexes of the children just removed, so both have to go together.
    m_clickChecker.clear();

    const std::vector<RichTextSegment> segments = parseRichText(m_string);
    if (segments.empty()) {
        showPlainText();
    } else {
        showSegments(segments, useDefaultColor);
    }
    // Lines run downwards from y = 0, so the content is raised by its height: with 60, the first
    // line starts at 60 and the last ends at 0.
    m_contentNode->setPositionY(getContentSize().height);
    m_clickChecker.attachListener(m_contentNode);
    setAllGlobalZOrder(getGlobalZOrder());
}

// In order of the text. A plain text comes back as a single label that holds all of it.
std::vector<Label*> OrvantaRichLabel::getLetters() const {
    std::vector<Label*> letters;
    for (Node* piece : m_contentNode->getChildren())
        if (auto* letter = dynamic_cast<Label*>(piece)) letters.push_back(letter);
    return letters;
}

void OrvantaRichLabel::showPlainText() {
    const std::string text = replaceAllStr(m_string, "/n", "\n");
    const auto fontSize = static_cast<float>(m_defaultFontSize);
    // A negative width becomes 0, which leaves the text unwrapped.
    Label* label = _createLabel(text, m_defaultFontName, fontSize, std::max(m_maxLineSize.width, 0.0f));
    label->setColor(m_defaultFontColor);
    label->enableOutline(m_defaultOutlineColor, m_defaultOutlineSize);
    label->setAnchorPoint(Vec2(0, 1));
    label->setAdditionalKerning(m_additionalKerning);
    if (m_hasMaxLineHeight && m_maxLineSize.height > 5) label->setLineHeight(m_maxLineSize.height);
    m_contentNode->addChild(label);
    m_lineCount = label->getLineCount();
    setContentSize(label->getContentSize());
}

void OrvantaRichLabel::showSegments(const std::vector<RichTextSegment>& segments, bool useDefaultColor) {
    m_flow = Flow();
    m_openLink = RegionDef();
    m_lineCount = 0;
    for (const RichTextSegment& segment : segments) showSegment(segment, useDefaultColor);
    // Closes the last line, which no further piece would; the size is complete only after this.
    _setLineNodeVecPosY();
    setContentSize(Size(m_flow.width, m_flow.height));
}

void OrvantaRichLabel::showSegment(const RichTextSegment& segment, bool useDefaultColor) {
    // Comes first, so that a link started here also covers this segment's own pieces.
    trackLink(segment);
    if (!segment.get("picture").empty()) return addPicture(segment);
    if (!segment.get("armatureFile").empty() && !segment.get("armatureName").empty() &&
        !segment.get("actName").empty())
        return addArmature(segment);
    // A segment without text only changes the defaults for those that follow.
    if (segment.text.empty()) return takeDefaults(segment);

    Style style = takeStyle(segment);
    // Overrides the segment's colours and a fixed one. takeStyle has already run, so a D_fontColor
    // in this very segment is the default by now.
    if (useDefaultColor) style.color = m_defaultFontColor;
    // "click" covers this segment alone, while "clickstart" and "clickend" can span several.
    const std::string* link = segment.find("click");
    if (link) openLink(*link);
    addText(segment.text, style);
    if (link) closeLink();
}

void OrvantaRichLabel::trackLink(const RichTextSegment& segment) {
    if (const std::string* tag = segment.find("clickstart")) {
        openLink(*tag);
    } else if (segment.find("clickend")) {
        closeLink();
    }
}

void OrvantaRichLabel::openLink(const std::string& tag) {
    // A link is a range of child indexes. With 3 pieces there already and 2 more added before
    // closeLink, it runs from 3 to 5; -1 stands for an open end. Underlines don't disturb the
    // count, as they are children of their letters.
    m_openLink = {static_cast<int>(m_contentNode->getChildrenCount()), -1, tag};
}

void OrvantaRichLabel::closeLink() {
    m_openLink.endIndex = static_cast<int>(m_contentNode->getChildrenCount());
    m_clickChecker.add(m_openLink);
    m_openLink = RegionDef();
}

void OrvantaRichLabel::addPicture(const RichTextSegment& segment) {
    Sprite* picture = Sprite::create(segment.get("picture"));
    if (!picture) return;
    float scale = 1;
    if (const std::string* factor = segment.find("scale")) scale = toNumber(*factor);
    // Replaces "scale". Take a wanted height of 30, a picture 60 high and a line limit of 40: the
    // scale is 30 / 40 = 0.75, _pushNode multiplies it by 40 / 60, and 0.5 makes the picture 30
    // high.
    if (const std::string* height = segment.find("scale_h")) {
        // One taller than a line is scaled down besides.
        scale = toNumber(*height) / std::min(picture->getContentSize().height, m_maxLineSize.height);
    }
    // An offset: _pushNode adds it to the place in the flow. With "xpos" the value is the final x,
    // and the tag keeps _pushNode from adding to it.
    if (const std::string* offset = segment.find("pos")) picture->setPositionX(toNumber(*offset));
    if (const std::string* place = segment.find("xpos")) {
        picture->setPositionX(toNumber(*place));
        picture->setTag(kFixedPlaceTag);
    }
    // The lowest line so far is the least height, so a small picture alone on a line doesn't
    // squeeze it.
    _pushNode(picture, m_flow.lowestLine, scale);
}

void OrvantaRichLabel::addArmature(const RichTextSegment& segment) {
    // The file has to be loaded before an armature can be created from its name.
    ArmatureDataManager::instance().addFile(segment.get("armatureFile"));
    Armature* armature = Armature::create(segment.get("armatureName"));
    if (!armature) return;
    armature->getAnimation()->play(segment.get("actName"));
    _pushNode(armature, m_flow.lowestLine, 1);
}

void OrvantaRichLabel::addText(const std::string& text, const Style& style) {
    std::vector<Sprite*> underlines;
    for (std::size_t place = 0; place < text.size();) {
        if (const std::size_t length = lineBreakLength(text, place)) {
            // Closes the line even when it is empty, which is how two breaks in a row make a blank
            // line.
            _setLineNodeVecPosY();
            place += length;
            continue;
        }
        const std::size_t length = characterLength(text[place]);
        Label* letter = addLetter(text.substr(place, length), style);
        place += length;
        Sprite* underline = style.underline ? addUnderline(*letter, *style.underline) : nullptr;
        if (underline) underlines.push_back(underline);
    }
    // Done once per segment, when all its underlines are known.
    levelUnderlines(underlines);
}

Label* OrvantaRichLabel::addLetter(const std::string& letter, const Style& style) {
    Label* label = _createLabel(letter, style.fontName, style.fontSize, 0);
    label->setColor(style.color);
    label->enableOutline(style.outlineColor, style.outlineSize);
    _pushNode(label, 0, 1);
    // The next letter stands where the pen is, not where this one's picture ends.
    const float advance = label->getPenPosition().x * label->getScale();
    if (advance > 1) m_flow.nextX = label->getPositionX() + advance;
    return label;
}

Label* OrvantaRichLabel::_createLabel(const std::string& text, const std::string& fontName, float fontSize,
                                      float width) const {
    Label* label = Label::createWithTTF(text, fontName, fontSize, Size(), m_alignH, m_alignV);
    // When the font can't be loaded as a TTF, the system's font of that name steps in.
    if (!label) label = Label::createWithSystemFont(text, fontName, fontSize, Size(), m_alignH, m_alignV);
    label->setMaxLineWidth(width);
    label->setLineBreakWithoutSpace(true);
    label->setCascadeOpacityEnabled(true);
    return label;
}

OrvantaRichLabel::Style OrvantaRichLabel::takeStyle(const RichTextSegment& segment) {
    // Starts from the defaults; attributes that the segment lacks leave their field alone.
    Style style{m_defaultFontColor,    m_defaultFontName,    static_cast<float>(m_defaultFontSize),
                m_defaultOutlineColor, m_defaultOutlineSize, std::nullopt};
    const auto with = [&](const char* attribute, auto apply) {
        if (const std::string* value = segment.find(attribute)) apply(*value);
    };
    with("underlineColor", [&](const std::string& color) { style.underline = fomatColorStr(color); });
    with("fontColor", [&](const std::string& color) { style.color = fomatColorStr(color); });
    with("F_fontColor", [&](const std::string& color) { style.color = fixColor(color); });
    with("fontSize", [&](const std::string& size) { style.fontSize = toNumber(size); });
    // Unlike "fontSize", which holds for this segment, this one also changes the size of those
    // that follow.
    with("D_fontSize", [&](const std::string& size) {
        m_defaultFontSize = toInt(size);
        style.fontSize = toNumber(size);
    });
    // Comes after "F_fontColor" and switches the fixed colour off, so it wins when a segment names
    // both.
    with("D_fontColor", [&](const std::string& color) { style.color = changeDefaultColor(color); });
    with("fontName", [&](const std::string& name) { style.fontName = name; });
    with("outlineSize", [&](const std::string& size) { style.outlineSize = toInt(size); });
    with("outlineColor", [&](const std::string& color) { style.outlineColor = fomatColor4BStr(color); });
    // A fixed colour beats "fontColor", here and in later segments, until a D_fontColor or the
    // next text.
    if (m_useFixedColor) style.color = m_fixedColor;
    return style;
}

void OrvantaRichLabel::takeDefaults(const RichTextSegment& segment) {
    // Only the first attribute found counts, in this order.
    if (const std::string* color = segment.find("F_fontColor")) {
        fixColor(*color);
    } else if (const std::string* newColor = segment.find("D_fontColor")) {
        changeDefaultColor(*newColor);
    } else if (const std::string* size = segment.find("D_fontSize")) {
        m_defaultFontSize = toInt(*size);
    }
}

Color3B OrvantaRichLabel::fixColor(const std::string& color) {
    m_useFixedColor = true;
    return m_fixedColor = fomatColorStr(color);
}

Color3B OrvantaRichLabel::changeDefaultColor(const std::string& color) {
    // Otherwise the fixed colour would go on hiding the new default.
    m_useFixedColor = false;
    return m_defaultFontColor = fomatColorStr(color);
}

void OrvantaRichLabel::_pushNode(Node* node, float leastLineHeight, float scale) {
    const float height = node->getContentSize().height;
    // A piece 80 high under a limit of 40 is halved, on top of the scale asked for.
    if (height > m_maxLineSize.height) scale *= m_maxLineSize.height / height;
    node->setScale(scale);
    node->setAnchorPoint(Vec2(0, 1));
    node->setCascadeOpacityEnabled(true);
    m_contentNode->addChild(node);

    const Size size = node->getContentSize() * scale;
    // Kerning goes between pieces, not before the first of a line.
    float x = m_flow.line.empty() ? 0 : m_flow.nextX + m_additionalKerning;
    const bool isTooWide = m_maxLineSize.width > 0 && x + size.width > m_maxLineSize.width;
    const bool keepsWords = !LocaleManager::getInstance()->isChinese();
    // A piece too wide for any line stays on an empty one, as a break wouldn't help. Where words
    // are kept whole, a space may hang over the end, so that the next line doesn't start with it.
    if (isTooWide && !m_flow.line.empty() && !(keepsWords && isSpace(node))) {
        // Chinese text breaks between any two letters, except that a closing mark must not start a
        // line. The word has to be taken off before the line is closed, or it would be placed and
        // measured with it.
        const std::vector<Node*> word =
            keepsWords || isClosing(node) ? takeBegunWord(m_flow.line, node) : std::vector<Node*>();
        _setLineNodeVecPosY();
        // With the word starting at 180 and the new piece due at 200, the word moves to 0 and the
        // piece to 20. Without a word, x itself is subtracted and the piece starts at 0.
        const float wordStart = word.empty() ? x : word.front()->getPositionX();
        for (Node* letter : word) letter->setPositionX(letter->getPositionX() - wordStart);
        // Only now, since closing the line has emptied it.
        m_flow.line = word;
        x -= wordStart;
    }
    if (node->getTag() != kFixedPlaceTag) node->setPositionX(x + node->getPositionX());
    m_flow.line.push_back(node);
    m_flow.lineHeight =
        std::max(m_flow.lineHeight, std::max(size.height, leastLineHeight) + m_additionalVKerning);
    // A provisional value; addLetter replaces it with the pen's place.
    m_flow.nextX = node->getPositionX() + size.width;
}

void OrvantaRichLabel::_setLineNodeVecPosY() {
    // An empty line is as high as the lowest line so far, or 0 when there is none yet.
    const float height = m_flow.line.empty() ? m_flow.lowestLine : m_flow.lineHeight;
    const float fromTop = static_cast<float>(m_alignV) / 2;
    for (Node* node : m_flow.line) {
        node->setAnchorPoint(Vec2(0, 1 - fromTop));
        node->setPositionY(-m_flow.height - height * fromTop);
        // A space past the limit can't be seen, so it doesn't widen the label.
        const bool hangsOver =
            isSpace(node) && m_maxLineSize.width > 0 && getRightEdge(node) > m_maxLineSize.width;
        if (!hangsOver) m_flow.width = std::max(m_flow.width, getRightEdge(node));
    }
    m_flow.line.clear();
    m_flow.lineHeight = 0;
    m_flow.height += height;
    // A break before the first piece takes no height and isn't counted.
    if (height > 0) ++m_lineCount;
    // 0 means no line yet; after lines of 30 and 50 it is 30.
    if (height > 0) m_flow.lowestLine = m_flow.lowestLine > 0 ? std::min(m_flow.lowestLine, height) : height;
}

}  // namespace Orvanta
