#pragma once

#include "core/windows/AlertViewUI.h"
#include "journeys/support/Town.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

// A veteran among the shops, and what he owns.
class ShopJourney : public Journey {
public:
    static int countOf(const std::string& itemId) { return record().getItemInfoItemCount(itemId); }

    // With these members of a JSON object in place of the veteran's.
    void enterWith(const std::string& json = "{}") {
        enterAs("veteran", [&json](Value& player) {
            const Value members = valueOfJson(json);
            for (const auto& [key, value] : members.asMap()) player[key] = value;
        });
    }
    void enterDuringActivity(int type, const std::string& steps = "[]") {
        enterAs("veteran", [&](Value& player) {
            player["activityMap"]["test"] =
                ValueMap{{"base", ValueMap{{"type", type}}}, {"extra", valueOfJson(steps)}};
        });
    }
    // What the server's chance gives next.
    void fixRolls(const ValueList& rolls) {
        changeOnServer([&rolls](Value& player) { player["rolls"] = rolls; });
    }
    void dismissAlert() {
        waitUntil([] { return topWindow<AlertViewUI>(); }, 120);
        tap("Confirm");
        wait(0.5f);
    }
    // The server has the same as the game.
    void expectKept() {
        const auto wealth = [] {
            const GameRecord& own = record();
            return std::tuple(gold(), copper(), own.getVipLev(), own.getVipExp(), own.firstAttr_ownItemMap,
                              own.firstAttr_ownMaterialMap, own.firstAttr_ownFragmentMap,
                              idsOf(own.m_equipDataMap), idsOf(own.m_characterDataMap),
                              idsOf(own.m_aidEntDataMap), idsOf(own.m_policyEntDataMap),
                              idsOf(own.m_policyDataMap));
        };
        const auto before = wealth();
        logInAgain();
        EXPECT_EQ(wealth(), before);
    }

private:
    template <class Entities>
    static std::map<int, std::string> idsOf(const Entities& entities) {
        std::map<int, std::string> ids;
        for (const auto& [number, entity] : entities) ids[number] = entity.m_infoId;
        return ids;
    }
};

}  // namespace Orvanta
