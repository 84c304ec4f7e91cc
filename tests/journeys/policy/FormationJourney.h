#pragma once

#include "features/policy/PolicyAtomNode.h"
#include "features/policy/PolicyLayerV3.h"
#include "features/policy/PolicyMapNode.h"
#include "features/policy/PolicyMgr.h"
#include "journeys/support/Town.h"

namespace Orvanta {

// The veteran with two characters, whose sides are red, yellow, blue and green from the top, and the reverse.
// Slots 1 to 4 lie above, right of, below and left of the centre.
class FormationJourney : public Journey {
public:
    using Board = std::map<int, int>;
    static constexpr int kLeader = 1;
    static constexpr int kSecond = 50;
    // By strength: tiger, crane, tortoise, serpent, moon, ember.
    static constexpr int kCrane = 101, kTiger = 102, kTortoise = 103, kSerpent = 104, kMoon = 105,
                         kEmber = 106;

    void enter(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            const auto colors = [](int top, int right, int bottom, int left) {
                return ValueMap{{"0", top}, {"1", right}, {"2", bottom}, {"3", left}};
            };
            Value leader = player["characterEntMap"]["1"];
            leader["colorMap"] = colors(1, 2, 3, 4);
            const ValueMap second{{"infoId", "MASTER_1"}, {"id", kSecond},  {"title", "Old Wen"},
                                  {"level", 1},           {"starLevel", 1}, {"colorMap", colors(4, 3, 2, 1)}};
            player["characterEntMap"] = ValueMap{{"1", leader}, {"50", second}};
            player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{kLeader, -1, -1};
            ValueMap pieces = player["policyEntMap"].asMap();
            std::erase_if(pieces, [](auto piece) {
                return piece.second["id"].asInt() < kCrane || piece.second["id"].asInt() > kEmber;
            });
            player["policyEntMap"] = pieces;
            player["aidEntMap"] = ValueMap();
            if (prepare) prepare(player);
        });
    }

    void open() {
        tap("policyDoor");
        waitForWindow<PolicyLayerV3>();
    }

    void close() {
        tap("PolicyUILayerV3/closeBtn");
        wait(1);
    }

    // Slots and entries refuse a second tap for a moment.
    void tapSlot(int slot) {
        wait(0.8f);
        tap("policyNodeRoot/slot" + std::to_string(slot) + "/charBtn");
    }

    void put(int slot, const char* piece) {
        tapSlot(slot);
        scrollTo(piece, "charListView");
        tap(piece);
    }

    PolicyMapNode& boardNode() { return find<PolicyMapNode>("policyMapNode"); }

    // As the screen shows it.
    Board board() {
        Board content;
        for (int slot = 0; const PolicyAtomNode* piece = boardNode().getAtomNode(slot); ++slot)
            if (piece->getInstanceId() != PolicyAtomNode::kEmpty) content[slot] = piece->getInstanceId();
        return content;
    }

    bool isLocked(int slot) {
        return boardNode().getAtomNode(slot)->getChildByName("lock-node")->isVisible();
    }
    static PolicyMgr& policy() { return *PolicyMgr::getInstance(); }
};

}  // namespace Orvanta
