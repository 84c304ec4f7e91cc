#pragma once

#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/Button.h"
#include "journeys/support/Road.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The veteran among pets, artifacts and souls.
class CompanionJourney : public Journey {
public:
    static void changeEntry(Value& list, int index, const std::function<void(Value&)>& change) {
        ValueList entries = list.asList();
        change(entries.at(index));
        list = entries;
    }

    void enterAndOpen(const char* townButton, const Preparation& prepare) {
        enterAs("veteran", prepare);
        open(townButton);
    }

    void open(const char* townButton) {
        tap(townButton);
        waitUntil([] { return topWindow(); });
        wait(0.3f);
    }

    void logInAndOpen(const char* townButton) {
        logInAgain();
        open(townButton);
    }

    // With time for what it sets off.
    void tapCalmly(const Target& target) {
        tap(target);
        wait(1);
    }

    // Until the waiting indicator takes the taps.
    void tapImpatiently(const Target& target) {
        const Vec2 place = Screen::middleOf(find(target));
        for (const double end = uptime() + 1.2; uptime() < end; nextFrame()) {
            touchAt(place);
            lift();
        }
    }

    void closeTop() { tap(topWindow()->getChildren().front()->getChildByName("closeBtn")); }

    void readRules(const std::string& name) {
        tap("ruleBtn");
        wait(1);
        look(name);
        tapAt({20, 320});
        wait(0.5f);
    }

    void waitForRaidHub() {
        waitUntil([] {
            return stageSession().getStageName() == "GroupPveStage" && !director().isSceneChangePending();
        });
        wait(2);
        look("raids");
        EXPECT_FALSE(isShown("petBtn"));
    }

    bool canTap(const Target& button) { return find<ButtonWithLabel>(button).getButton()->isEnabled(); }
};

}  // namespace Orvanta
