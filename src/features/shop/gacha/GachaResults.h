#pragma once

#include <string>
#include <vector>

#include "config/tables/ShopTables.h"
#include "features/shop/gacha/GachaCards.h"

namespace Orvanta {

// A duplicate that came as coins.
struct ReplaceData {
    // "Character", "PolicyEnt", "AidEnt" or "Policy".
    std::string kind;
    std::string id;
    int quality = 0;
    bool isGold = false;
    int amount = 0;
};

// What one draw brought, by kind. The record has it all already.
struct GachaResults {
    struct Stack {
        std::string id;
        int count = 0;
    };

    // The same for the same seed; the shared generator stays as it is.
    static void shuffle(std::vector<GachaItemInfo>& drawn, long seed);
    static GachaResults _genCardDataByItemInfoVec(const std::vector<GachaItemInfo>& drawn);

    // In the order in which one draw, or ten, show them.
    std::vector<GachaCard> createCards(int times) const;

    // The ids of their kinds.
    std::vector<std::string> equips;
    std::vector<std::string> characters;
    std::vector<std::string> aids;
    std::vector<std::string> policyEnts;
    std::vector<std::string> charts;
    std::vector<Stack> materials;
    std::vector<Stack> items;
    std::vector<Stack> fragments;
    // Unknown to the tables or to the record.
    std::vector<std::string> unmatched;
    std::vector<int> goldAmounts;
    std::vector<int> copperAmounts;
    std::vector<ReplaceData> replaced;
};

}  // namespace Orvanta
