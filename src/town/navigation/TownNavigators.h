#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// The ways from the town to every feature; callers know them as `MainTownScene`'s. A locked function shows
// its notice instead. `from` names the asking window for the analytics. Those that need the town do nothing
// without one.
class TownNavigators {
public:
    // Scenes of their own.
    static void showDuelUI();
    static void showRoleHistoryUI();
    static void showRoleHistoryUIAndOpenPerfight(int character, int stage);
    static void showGachaUI();
    static void showPveUI();
    static void showTiantiUI(const std::string& from);
    static void showTravelUI();
    static void showWulinUI();
    static void showArenaPvpUI();
    static void showRaidUI();
    static void showSpRaidUI();
    // A negative chapter is the current one.
    static void enterStageChoose(const std::function<void()>& done, int chapter);

    // Windows.
    static void showForgeUI(bool isAutoTest);
    static void showForgeUIAndNavTo(int tab);
    static void showEquipReinforceExUI(bool = false);
    static void showRandomShopUI();
    static void showBagUI(const std::string& from);
    static void showRankUI();
    static void showStudyRoomUI();
    // The caller has taken a screen wait, which ends with it.
    static void showEquipLayer();
    static void showEquipLayerAfterWait();
    static void showPolicyLayer();
    static void showSignInLayer();
    static void showLevelRewardsLayer();
    static void showAchLayer();
    static void showDayMissionLayer(const std::string& from);
    // -1 is the first tab.
    static void showActivityLayer(int tab);
    static void showMailLayer();
    static void showDhammaUI(const std::string& from);
    // -1 and no id show all.
    static void showEntHandbookUI(int roleType, const std::string& roleId);

    // These ask the server first.
    static void showBossUI();
    static void showSpecialRaidPreFightUI(bool isFromTown);
    static void showWantedUI();
    static void showGuildUI();
    // With the guild's data at hand.
    static void showGuildLayer();
    static void showSoulLayer();
    static void showGoldMineLayer();

    // From anywhere: the town first.
    static void jumpToThisSceneAndShowEquipUI();
    static void jumpToThisSceneAndShowPolicyUI();
    static void jumpToThisSceneAndShowPackUI();
    static void jumpToThisSceneAndShowPetUI();
    static void jumpToThisSceneAndShowSoulPillageUI(int soulId);
    static void jumpToThisSceneAndShowGoldMineUI(const std::string& mine);
    static void jumpToThisSceneAndShowDhammaUI(const std::string& from);
    static void jumpToThisSceneAndGuildUI();
    static void jumpToThisSceneAndShowSpecialRaidPreFightUI();
    static void jumpToThisSceneShowDayMissionLayer(const std::string& from);
    static void jumpToThisSceneAndShowEntHandBookUI();
};

}  // namespace Orvanta
