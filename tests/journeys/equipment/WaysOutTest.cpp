// What the equipment's windows offer when something lacks leads to where it is got.
#include "engine/scene/Scene.h"
#include "features/shop/offers/notices/GotoLevelUpHintLayer.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "journeys/equipment/EquipmentJourney.h"
#include "modes/pve/PveMainScene.h"
#include "stages/chapters/StageChoose.h"
#include "stages/modes/TravelMainScene.h"

namespace Orvanta {
namespace {

class WaysOut : public EquipmentJourney {
protected:
    // Looks at the direct children of the running scene, so a Place nested deeper is not found.
    // Being static and without parameters, it can be handed over as a condition.
    template <class Place>
    static bool isIn() {
        return std::ranges::any_of(director().runningScene()->getChildren(), [](const auto& child) {
            return dynamic_cast<Place*>(&*child) != nullptr;
        });
    }

    void lackMaterialAtTheForge() {
        tap("anvil");
        waitFor("btnNote");
        wait(2);
        tap("oneKeyPutBtn");
    }
};

TEST_F(WaysOut, ALockedManualLeadsToTheThreeWaysToExperience) {
    enter();
    // The first two ways are recognised by the type of scene they reach, the third by a tab that
    // shows up.
    const std::pair<const char*, std::function<bool()>> ways[] = {
        {"juqinBtn", isIn<StageChoose>},
        {"chuangdangBtn", isIn<TravelMainScene>},
        {"lilianBtn", [this] { return isShown("tab-2-checkbox"); }}};
    for (const auto& [button, hasArrived] : ways) {
        SCOPED_TRACE(button);
        tap("dhammaBtn");
        tap("d-6-ib");
        ASSERT_TRUE(topWindow<GotoLevelUpHintLayer>());
        tap(button);
        waitUntil(hasArrived);
        wait(1);
        look(button);
        // Each way ends somewhere else, so a new login brings the next round back to where
        // dhammaBtn can be tapped.
        logInAgain();
    }
}

TEST_F(WaysOut, TheForgesShortageLeadsToTheShopAndTheTower) {
    // Without any material, oneKeyPutBtn has nothing to put in, which is what brings up the ways
    // out.
    enter([](Value& player) { player["materialMap"] = ValueMap(); });
    lackMaterialAtTheForge();
    tap("skipShopBtn");
    waitForWindow<RandomShopLayer>();
    tap("closeBtn");
    wait(1);
    // The notice is gone after the visit to the shop, so it has to be called up again for the
    // second way.
    tap("oneKeyPutBtn");
    tap("skipTiantiBtn");
    waitUntil(isIn<PveMainScene>);
    wait(1);
    tap("closeBtn");
    waitFor("stageChooseNode/fightBtn");
}

}  // namespace
}  // namespace Orvanta
