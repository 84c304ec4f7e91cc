#pragma once

#include "core/windows/AlertViewUI.h"
#include "journeys/support/Agreement.h"
#include "journeys/support/Town.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

// A veteran among the shops, and what he owns.
class ShopJourney : public Journey {
public:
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
};

}  // namespace Orvanta
