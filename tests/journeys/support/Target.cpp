#include "journeys/support/Target.h"

#include "config/PackDataMangaer.h"
#include "journeys/support/InEnglish.h"
#include "journeys/support/Screen.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

bool hasPath(const Node& node, const std::string& path) {
    const std::size_t slash = path.rfind('/');
    if (slash == std::string::npos) return node.getName() == path;
    if (node.getName() != path.substr(slash + 1)) return false;
    for (const Node* outer = node.getParent(); outer; outer = outer->getParent())
        if (hasPath(*outer, path.substr(0, slash))) return true;
    return false;
}

}  // namespace

Target::Target(const std::string& words, Place place)
    : Target(
          '"' + words + '"',
          [words](Node& node) {
              return hasPath(node, words) || std::ranges::count(Screen::readingsOf(node), words) > 0;
          },
          place) {}

Target::Target(Node* node, Place place)
    : Target(
          node ? Screen::describe(*node) : "null", [node](Node& other) { return &other == node; }, place) {}

Target itemBox(const std::string& itemId, Place place) {
    const auto showsItem = [itemId](Node& node) {
        const auto* box = dynamic_cast<ItemBoxWithText*>(&node);
        const ItemDataInfo* item = box ? box->m_cellData.getItemData() : nullptr;
        return item && item->ItemID == itemId;
    };
    return {"the box of " + itemId, showsItem, place};
}

Target textWith(const std::string& words, Place place) {
    return {"a text with \"" + words + '"',
            [words](Node& node) {
                return std::ranges::any_of(Screen::readingsOf(node), [&](const std::string& text) {
                    return withoutWordGaps(text).find(withoutWordGaps(words)) != std::string::npos;
                });
            },
            place};
}

Target beside(const Target& other, const Target& wanted) {
    const auto isNearest = [other, wanted](Node& node) {
        if (!wanted.matches(node)) return false;
        for (Node* outer = Screen::find(other); outer; outer = outer->getParent())
            if (const std::vector<Node*> found = Screen::findIn(*outer, wanted); !found.empty())
                return found.front() == &node;
        return false;
    };
    return {wanted.description + " beside " + other.description, isNearest, wanted.place};
}

}  // namespace Orvanta
