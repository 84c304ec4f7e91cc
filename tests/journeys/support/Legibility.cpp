#include "journeys/support/Legibility.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/PriceTag.h"
#include "core/windows/ModuleUI.h"
#include "engine/armature/Skin.h"
#include "engine/base/Unicode.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/FontCache.h"
#include "engine/text/Label.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Button.h"
#include "engine/ui/WidgetPicture.h"
#include "journeys/support/Screen.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta::Legibility {
namespace {

constexpr int kLeastOpacity = 150;
// Outlines and the soft edges of pictures may touch.
constexpr float kTolerance = 3;

struct Piece {
    Node* node;
    Rect box;
    Node* text;  // the label that it is a part of; null for a picture
};

// Around the visible letters: a label's own size has room above, below and at its ends.
Rect inkOf(const Label& label) {
    const FontConfig& config = label.getFontConfig();
    const RefPtr<Font> font = config.file.empty() ? FontCache::instance().getSystem(label.getSystemFontSize())
                                                  : FontCache::instance().getFile(config.file, config.size);
    std::u32string letters;
    if (!font || !utf8ToUtf32(label.getString(), letters)) return {};
    TextLayout layout;
    layout.build(letters, *font,
                 {.horizontal = label.getHorizontalAlignment(),
                  .vertical = label.getVerticalAlignment(),
                  .dimensions = label.getDimensions(),
                  .maxLineWidth = label.getMaxLineWidth(),
                  .kerning = label.getAdditionalKerning()});
    Rect ink;
    for (const auto& [glyph, pen] : layout.getLetters()) {
        if (glyph->box.size.width <= 0 || glyph->box.size.height <= 0) continue;
        const Rect box(pen + glyph->box.origin, glyph->box.size);
        ink = ink.size.width > 0 ? ink.unionWithRect(box) : box;
    }
    return ink;
}

Rect toWorld(const Node& node, const Rect& box) {
    const Vec2 from = node.convertToWorldSpace({box.getMinX(), box.getMinY()});
    const Vec2 size = node.convertToWorldSpace({box.getMaxX(), box.getMaxY()}) - from;
    return {from, {size.x, size.y}};
}

bool isClippedAt(const Node& node, const Vec2& point) {
    for (const Node* outer = node.getParent(); outer; outer = outer->getParent())
        if (outer->clipsTouchAt(point)) return true;
    return false;
}

Node* findLabelAround(Node& letters) {
    Node* label = &letters;
    for (Node* outer = &letters; outer; outer = outer->getParent())
        if (dynamic_cast<TextNode*>(outer) || dynamic_cast<OrvantaRichLabel*>(outer)) label = outer;
    return label;
}

void collect(Node& node, std::vector<Piece>& pieces) {
    if (!node.isVisible() || node.isOutOfSight()) return;
    // A price that has just been paid floats up, and goes again.
    if (dynamic_cast<PriceTag*>(&node) && node.getNumberOfRunningActions() > 0) return;
    node.visitInDrawingOrder(
        [&](Node& part) { collect(part, pieces); },
        [&] {
            if (node.getDisplayedOpacity() < kLeastOpacity) return;
            const auto* label = dynamic_cast<Label*>(&node);
            const auto* widget = dynamic_cast<WidgetPicture*>(&node);
            // What an armature shows moves, and goes again.
            const auto* sprite = dynamic_cast<Skin*>(&node) ? nullptr : dynamic_cast<Sprite*>(&node);
            const bool isPicture = (widget && !widget->isEmpty()) || (sprite && sprite->getFrame());
            if (!label && !isPicture) return;
            // A text that floats up goes again, too.
            if (label && node.getNumberOfRunningActions() > 0) return;
            const Rect box = label ? inkOf(*label) : Rect({}, node.getContentSize());
            if (box.size.width > 0)
                pieces.push_back({&node, toWorld(node, box), label ? findLabelAround(node) : nullptr});
        });
}

std::vector<Piece> collectInFront() {
    std::vector<Piece> pieces;
    const auto& windows = ModuleUI::s_waitingStack;
    if (!windows.empty()) collect(*windows.back(), pieces);
    std::ranges::stable_sort(pieces, {}, [](const Piece& piece) { return piece.node->getGlobalZOrder(); });
    return pieces;
}

Rect getCommonBox(const Piece& a, const Piece& b) {
    const Vec2 from(std::max(a.box.getMinX(), b.box.getMinX()), std::max(a.box.getMinY(), b.box.getMinY()));
    const Vec2 to(std::min(a.box.getMaxX(), b.box.getMaxX()), std::min(a.box.getMaxY(), b.box.getMaxY()));
    return {from, {to.x - from.x, to.y - from.y}};
}

// Not where a list cuts one of them off.
bool meet(const Piece& a, const Piece& b) {
    const Rect common = getCommonBox(a, b);
    const Vec2 middle(common.getMidX(), common.getMidY());
    return common.size.width > kTolerance && common.size.height > kTolerance &&
           !isClippedAt(*a.node, middle) && !isClippedAt(*b.node, middle);
}

bool covers(const Piece& picture, const Rect& box) {
    return picture.box.getMinX() <= box.getMinX() && picture.box.getMaxX() >= box.getMaxX() &&
           picture.box.getMinY() <= box.getMinY() && picture.box.getMaxY() >= box.getMaxY();
}

// A hint that is raised above all else brings a ground of its own.
bool isGroundBetween(const std::vector<Piece>::const_iterator& text,
                     std::vector<Piece>::const_iterator later) {
    const Rect common = getCommonBox(*text, *later);
    return std::any_of(text + 1, later, [&](const Piece& piece) {
        return !piece.text && piece.node->getGlobalZOrder() > text->node->getGlobalZOrder() &&
               covers(piece, common);
    });
}

// A shadow, or the same text in two layers.
bool isTwin(const Piece& a, const Piece& b) {
    return Screen::ownText(*a.text) == Screen::ownText(*b.text);
}

// A stamp, or the mark of a kind, is meant to lie there.
bool areOfOneItem(const Piece& a, const Piece& b) {
    const auto* box = Screen::findAround<ItemBoxWithText>(a.node);
    return box && box == Screen::findAround<ItemBoxWithText>(b.node);
}

// Something else in the place of the whole button.
bool standsForButton(const Piece& picture, const Piece& words) {
    const auto* button = Screen::findAround<Button>(words.node);
    return button && !Screen::liesIn(picture.node, button) &&
           covers(picture, toWorld(*button, Rect({}, button->getContentSize())));
}

// A panel that opens over the text hides it as a whole; the face of a button isn't much higher than its
// words.
bool isPanelOver(const Piece& picture, const Piece& text) {
    constexpr float kLeastShare = 2.5f;
    return !picture.text && covers(picture, text.box) &&
           (picture.box.size.height > kLeastShare * text.box.size.height || standsForButton(picture, text));
}

std::string describe(const Piece& piece) {
    const std::string node = Screen::describe(piece.text ? *piece.text : *piece.node);
    return piece.text ? '"' + Screen::ownText(*piece.text) + "\" (" + node + ')' : node;
}

// With what is drawn later and `counts`.
template <class Counts>
std::vector<std::string> findCollisions(Counts counts) {
    const std::vector<Piece> pieces = collectInFront();
    std::vector<std::string> found;
    for (auto text = pieces.begin(); text != pieces.end(); ++text) {
        if (!text->text) continue;
        const Piece* collision = nullptr;
        for (auto later = text + 1; later != pieces.end(); ++later) {
            if (later->text == text->text || Screen::liesIn(later->node, text->text) || !meet(*text, *later))
                continue;
            if (later->text && isGroundBetween(text, later)) continue;
            if (isPanelOver(*later, *text)) {
                collision = nullptr;
                break;
            }
            if (!collision && counts(*text, *later)) collision = &*later;
        }
        if (collision) found.push_back(describe(*text) + " runs into " + describe(*collision));
    }
    return found;
}

}  // namespace

std::vector<std::string> findMixedTexts() {
    return findCollisions(
        [](const Piece& text, const Piece& other) { return other.text && !isTwin(text, other); });
}

std::vector<std::string> findCoveredTexts() {
    return findCollisions([](const Piece& text, const Piece& other) {
        // A light that turns touches the text with its empty corners.
        const bool isMoving = other.node->getNumberOfRunningActions() > 0;
        return !other.text && !isMoving && !areOfOneItem(text, other);
    });
}

}  // namespace Orvanta::Legibility
