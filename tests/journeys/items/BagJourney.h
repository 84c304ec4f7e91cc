#pragma once

#include "config/ConfigDataManager.h"
#include "engine/ui/ListView.h"
#include "features/items/bag/BagLayer.h"
#include "features/items/bag/BagListNode.h"
#include "journeys/support/Journey.h"

namespace Orvanta {

// The veteran, whose spare equipment is known: two plain swords and a better one.
class BagJourney : public Journey {
public:
    static constexpr int kSword = 901;
    static constexpr int kOtherSword = 902;
    static constexpr int kGoodSword = 903;
    using Ids = std::vector<std::string>;

    void enter(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            ValueMap worn = player["equipMap"].asMap();
            std::erase_if(worn, [](auto piece) {
                return piece.second["chId"].isNone() || piece.second["chId"].asInt() < 0;
            });
            player["equipMap"] = worn;
            addPiece(player, kSword, "Sword_1", 20);
            addPiece(player, kOtherSword, "Sword_1", 10);
            addPiece(player, kGoodSword, "Sword_2", 48);
            player["equipSn"] = 2000;
            if (prepare) prepare(player);
        });
    }

    static void addPiece(Value& player, int id, const char* infoId, int attack) {
        player["equipMap"][std::to_string(id)] =
            ValueMap{{"infoId", infoId}, {"id", id},           {"level", 1},
                     {"atk", attack},    {"base_atk", attack}, {"chId", -1}};
    }

    void openBag(const char* tab = nullptr) {
        tap("bagBtn");
        if (tab) tap(tab);
    }

    // The box in the grid, not the one of the details.
    static Target inGrid(const std::string& itemId) { return beside("bagListNode", itemBox(itemId)); }

    static Target piece(int instanceId) {
        const auto isIt = [instanceId](Node& node) {
            const auto* box = dynamic_cast<ItemBoxWithText*>(&node);
            return box && box->m_cellData.equipInstanceId == instanceId && box->isTouchEnabled();
        };
        return {"piece " + std::to_string(instanceId), isIt, Place::current()};
    }

    // Row by row.
    static std::vector<ItemBoxWithText*> boxes(
        const BagListNode& grid = *BagLayer::getInstance()->getGrid()) {
        std::vector<ItemBoxWithText*> found;
        for (const Widget* row : grid.getListView()->getItems())
            for (Node* box : row->getChildren()) found.push_back(static_cast<ItemBoxWithText*>(box));
        return found;
    }

    static Ids listed() {
        Ids ids;
        for (const ItemBoxWithText* box : boxes()) ids.push_back(box->m_cellData.getItemData()->ItemID);
        return ids;
    }

    static bool isListed(const std::string& id) { return std::ranges::count(listed(), id) > 0; }
    static const ItemDataInfo& item(const std::string& id) {
        return *ConfigDataManager::getInstance()->getItemDataByName(id);
    }
    static std::pair<int, int> money() { return {gold(), copper()}; }
};

}  // namespace Orvanta
