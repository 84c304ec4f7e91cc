#pragma once

#include "battle/world/model/GameUIWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "engine/events/EventDispatcher.h"
#include "journeys/support/Journey.h"
#include "journeys/support/Screen.h"
#include "record/GameRecord.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

// A player in the town.
class TownJourney : public Journey {
public:
    static MainTownScene& town() { return *MainTownScene::getSelf(); }
    static float cameraX() { return town().getWorld()->getRender()->getPositionX(); }

    // The same at this level, with none of the town's functions yet.
    static void setBack(Value& player, int wonStages, int level) {
        winStages(player, wonStages);
        player["teamLevel"] = level;
        player["funcUnlockStatusMap"] = ValueMap();
    }

    void waitForTown() {
        waitUntil(
            [] {
                const MainTownScene* self = MainTownScene::getSelf();
                return self && self->isRunning() && self->getPlayer() && !director().isSceneChangePending() &&
                       director().events().areTouchesEnabled();
            },
            30);
        wait(0.3f);
    }

    // By its class. How it closes is for its own journeys.
    void expectAndClose(const std::string& name) {
        if (name == "GatyaUI") return leaveGacha();
        if (name == "PveMainScene") return leaveScene("tab-btns");
        if (name == "PvpMainScene") return leaveScene("Text_Rank");
        if (name == "WorldMatchMainScene") return leaveScene("timeInfoLabel");
        const auto isOnTop = [&] {
            const ModuleUI* top = topWindow();
            return top && std::string_view(typeid(*top).name()).ends_with(name + "E");
        };
        waitUntil([&] { return isOnTop() && !isWaiting(); });
        wait(0.3f);
        ModuleUI::popWindow();
        wait(0.5f);
    }

    // It is a scene, whose way out leads to the town.
    void leaveGacha() {
        waitFor("Btn1");
        wait(1);
        tap("btnClose");
        waitForTown();
    }

    void leaveScene(const Target& mark) {
        waitFor(mark);
        // A window may have opened by itself.
        do {
            wait(1);
            tap("closeBtn");
        } while (isShown(mark) && director().events().areTouchesEnabled());
        waitForTown();
    }

    static bool isWaiting() { return WebServerWaitUI::getUI()->getRequestCount() > 0; }

    void goToMap() {
        tap("fightBtn");
        waitUntil([] { return !MainTownScene::getHost(); });
    }

    void goToMapAndBack() {
        goToMap();
        tap("closeBtn");
        waitForTown();
    }
};

}  // namespace Orvanta
