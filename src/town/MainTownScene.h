#pragma once

#include <functional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "engine/scene/Layer.h"

namespace Orvanta {

// The town, from which every feature is reached.
class MainTownScene : public Layer, public GuideHelper {
public:
    // Null outside the town.
    static MainTownScene* getSelf();

    // The game keeps the town while the player is elsewhere; the next one is built anew.
    static void releaseSelf();

    // Each opens what it names; `from` is the window that asks.
    static void showDayMissionLayer(const std::string& from);
    static void showSpecialRaidPreFightUI(bool isFromTown);
    static void jumpToThisSceneShowDayMissionLayer(const std::string& from);
    static void showArenaPvpUI();
    static void showGuildUI();
    static void showTiantiUI(const std::string& from);
    static void showForgeUIAndNavTo(int tab);
    // The caller has taken a screen wait, which ends with it.
    void showEquipLayer();
    // -1 is the first one.
    void showActivityLayer(int type);
    // A negative chapter is the current one.
    void enterStageChoose(const std::function<void()>& done, int chapter);
};

}  // namespace Orvanta
