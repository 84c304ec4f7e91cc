#include "journeys/support/Road.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "journeys/support/InEnglish.h"
#include "stages/prefight/ForceFightUI.h"

namespace Orvanta {

void enterAfterStage(int count, const Preparation& prepare) {
    journey().enterAs("veteran", [&](Value& player) {
        winStages(player, count);
        player["teamLevel"] = 25;
        player["vipLev"] = 1;
        player["characterEntMap"][player["firstRoleId"].asString()]["level"] = 25;
        if (prepare) prepare(player);
    });
    // So early on the road, a device's first login leads into the first stage.
    if (count <= 1) journey().logInAgain();
}

bool isLocked(const std::string& stage) {
    return map().findSpot(stage)->getNode().getChildByName("mapLock");
}

std::size_t starsOn(const std::string& stage) {
    const auto& shown = map().findSpot(stage)->findPart("_star")->getChildren();
    return shown.empty() ? 0 : shown.front()->getChildrenCount();
}

void openMap() {
    journey().tap("stageChooseNode/fightBtn");
    waitForMap();
}

void waitForMap(Place place) {
    const auto isAtRest = [] {
        const StageChoose* scene = StageChoose::getInstance();
        return scene && scene->isRunning() && !scene->isBusy() && map().getIsCanbeTouch();
    };
    journey().waitUntil(isAtRest, 15, place);
    journey().look("map");
}

void tapStage(const std::string& stage, Place place) {
    waitForMap(place);
    journey().tap({stage + "_btn", place});
}

std::vector<int> getTeam() {
    return journey().find<ChooseRoleNode>("chooseRoleNode").getRoleIds();
}

void takeAlong(const std::string& itemId) {
    journey().tap("itemBox");
    journey().tapItem(itemId);
    journey().tap("okBtn");
}

void fightAndWin(Place place) {
    journey().tap({"fightBtn", place});
    if (topWindow<ForceFightUI>()) journey().tap({"goFightBtn", place});
    winTheBattle(place);
}

void winTheBattle(Place place) {
    waitForBattle(place);
    fightToTheEnd(place);
    for (int patience = 60; patience > 0 && (!journey().isShown("toMapBtn") || topWindow<TeamLevelUpLayer>());
         --patience) {
        journey().wait(0.5f);
        if (topWindow<TeamLevelUpLayer>() || journey().sees("Touch anywhere") ||
            journey().sees("Your first three stars"))
            journey().tapAt({20, 320});
    }
}

void play(const std::string& stage, Place place) {
    tapStage(stage, place);
    fightAndWin(place);
    journey().tap({"toMapBtn", place});
    waitForMap(place);
}

Counts readPromises() {
    Counts promised;
    for (int place = 1; place <= 5; ++place) {
        const std::string box = "drop" + std::to_string(place);
        // A single one has no number.
        if (journey().isShown(box + "_0"))
            promised[journey().textOf(box + "_0")] = std::max(std::atoi(journey().textOf(box).c_str()), 1);
    }
    return promised;
}

Counts countOwned(const Counts& names) {
    const std::map<std::string, int> elsewhere{{"Gold_Coin", record().m_saveGold},
                                               {"Copper_Coin", record().m_saveCopper},
                                               {"PetFood", record().getOwnPetExp()}};
    Counts owned;
    for (const auto& [id, item] : ConfigDataManager::getInstance()->m_itemInfoMap) {
        const std::string name = inEnglish(localized(item.ItemName)).front();
        if (names.contains(name)) owned[name] = elsewhere.contains(id) ? elsewhere.at(id) : countOf(id);
    }
    return owned;
}

}  // namespace Orvanta
