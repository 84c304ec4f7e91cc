#include "journeys/support/Screen.h"

#include <cxxabi.h>

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "engine/text/TextNode.h"
#include "engine/ui/Widget.h"
#include "journeys/support/InEnglish.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta::Screen {
namespace {

// The letters inside a label are no things of their own.
void visit(Node& node, const std::function<void(Node&)>& take) {
    if (!node.isVisible()) return;
    take(node);
    if (dynamic_cast<OrvantaRichLabel*>(&node) && !ownText(node).empty()) return;
    const bool isLabel = dynamic_cast<TextNode*>(&node);
    node.visitInDrawingOrder(
        [&](Node& part) {
            const bool isLetters =
                isLabel && dynamic_cast<TextNode*>(&part) && ownText(part) == ownText(node);
            if (!isLetters) visit(part, take);
        },
        [] {});
}

auto rankOf(Node* node) {
    const auto& windows = ModuleUI::s_waitingStack;
    ModuleUI* window = findAround<ModuleUI>(node);
    const auto place = std::ranges::find(windows, RefPtr(window));
    const bool isOpen = place != windows.end();
    return std::tuple(isInSight(*node), (isOpen ? window : node)->getGlobalZOrder(),
                      isOpen ? place - windows.begin() : -1);
}

std::string lettersOf(const std::string& richText) {
    const std::vector<RichTextSegment> segments = parseRichText(richText);
    std::string letters = segments.empty() ? richText : "";
    for (const RichTextSegment& segment : segments) letters += segment.text;
    return letters;
}

bool hasSize(const Node& node) {
    return node.getContentSize().width > 0 && node.getContentSize().height > 0;
}

}  // namespace

std::vector<Node*> findIn(Node& root, const Target& target) {
    std::vector<Node*> found;
    visit(root, [&](Node& node) {
        if (target.matches(node)) found.push_back(&node);
    });
    return found;
}

std::vector<Node*> findAll(const Target& target) {
    Scene* scene = Director::instance().runningScene();
    return scene ? findIn(*scene, target) : std::vector<Node*>();
}

Node* find(const Target& target) {
    const std::vector<Node*> found = findAll(target);
    return found.empty() ? nullptr : *std::ranges::max_element(found, {}, rankOf);
}

Vec2 middleOf(Node& node) {
    // It is drawn around its origin, whatever its size.
    if (dynamic_cast<ItemBoxWithText*>(&node)) return node.convertToWorldSpace({});
    // A labelled button has a size, but lies around its origin.
    Node* area = hasSize(node) && !dynamic_cast<ButtonWithLabel*>(&node) ? &node : nullptr;
    if (!area)
        visit(node, [&](Node& part) {
            const auto* widget = dynamic_cast<Widget*>(&part);
            if (!area && widget && widget->isTouchEnabled() && hasSize(part)) area = &part;
        });
    if (!area) return node.convertToWorldSpace({});
    return area->convertToWorldSpace({area->getContentSize().width / 2, area->getContentSize().height / 2});
}

bool isInSight(Node& node) {
    const Vec2 middle = middleOf(node);
    for (const Node* outer = node.getParent(); outer; outer = outer->getParent())
        if (outer->clipsTouchAt(middle)) return false;
    return Rect({0, 0}, Director::instance().getWinSize()).containsPoint(middle);
}

bool liesIn(const Node* node, const Node* outer) {
    while (node && node != outer) node = node->getParent();
    return node;
}

std::string ownText(const Node& node) {
    return readingsOf(node).front();
}

std::vector<std::string> readingsOf(const Node& node) {
    std::string text;
    if (const auto* rich = dynamic_cast<const OrvantaRichLabel*>(&node)) {
        text = lettersOf(rich->getString());
    } else if (const auto* label = dynamic_cast<const TextNode*>(&node)) {
        text = label->getString();
    }
    std::vector<std::string> readings = inEnglish(text);
    // A journey may also look for what the game itself has for a key.
    if (readings.front() != text) readings.push_back(text);
    return readings;
}

std::vector<std::string> readAll(Node& root) {
    std::vector<std::string> texts;
    visit(root, [&](Node& node) {
        if (std::string text = ownText(node); !text.empty() && isInSight(node))
            texts.push_back(std::move(text));
    });
    return texts;
}

std::vector<std::string> listButtons(Node& root) {
    std::vector<std::string> names;
    visit(root, [&](Node& node) {
        const auto* widget = dynamic_cast<Widget*>(&node);
        if (!widget || !widget->isTouchEnabled() || !widget->isEnabled() || !isInSight(node)) return;
        const Node* named = &node;
        while (named != &root && named->getName().empty()) named = named->getParent();
        if (std::ranges::count(names, named->getName()) == 0) names.push_back(named->getName());
    });
    return names;
}

std::string describe(const Node& node) {
    std::string path;
    for (const Node* outer = &node; outer; outer = outer->getParent())
        if (!outer->getName().empty()) path.insert(0, "/" + outer->getName());
    const std::unique_ptr<char, void (*)(void*)> type(
        abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr), std::free);
    return type.get() + (" " + path);
}

}  // namespace Orvanta::Screen
