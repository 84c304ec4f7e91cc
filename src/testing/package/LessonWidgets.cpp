/*
 * Holds the widget names as one block of text and turns it into a set at the first call. Later
 * calls return the same set, so a reference to it stays valid while the program runs.
 */
#include "testing/package/LessonWidgets.h"

#include <iterator>
#include <sstream>

namespace Orvanta {
namespace {

// Whitespace alone parts the names: line breaks, indentation and the order of the words don't
// matter, and a name written twice counts once. Upper and lower case do matter, as the set
// compares exactly; "pause" and "pause1" are two entries, and neither stands for the other.
constexpr char kNames[] = R"(
    achClose achEnter achFirstItem achGetClose achReward1 achSwtich activityEquipBtn
    activityEquipClose activityUIEnter advanceConfirm attack autoFight bagClose bagUIEnter
    charSwitchAdvance charSwitchSkill charUIClose charUIEnter charUIEquipButton charUIEquipList
    charUIEquipListClose charUIEquipSlot1 charUIEquipSlot2 closeAidBtn closeItemBtn dash dhammaClose
    dhammaCompose dhammaEnter dhammaLevel dhammaSkip1 dhammaSlot1 dhammaSlot2 dhammaUIEnter
    donateEnterUI enterFight equipRefinBtn equipRefinBtnAuto equipRefinMt1 equipRefinMt2
    equipRefinMtCloseBtn equipRefinSlot1 equipReinforceExUIEnter equipStrengthenAuto
    equipStrengthenOnce equipSwitchRefin equipUIEnter exitMap fireStart forgeClose forgeEnt
    forgeItem_1 forgeResultConfirm forgeStart forgeType forgeUIEnter forgeUIQuick forgeUISlot1
    gatyaCopperBtn gatyaEnter gatyaGoldBtn gatyaResultConfirm gatyaReturnBtn gemSlot1Enter
    gemSlot1Equip gemUIClose GetExpClose GetExpEnter GetExpOnce getReward groupRaidEnter
    groupRaidFight guildClose guildUIEnter hangupEnterUI hangupInfoUIClose hangupUIClose hardDif
    helpA helpB historyReturn item jump move navCharSetBtn normalDif oneKeyDhamma oneKeyTalent
    packageUIEnter packageUISlot_1 pause pause1 pause2 pause3 PetUIClose PetUIEnter
    policyCharListClose policySlot3 policyUIClose policyUIEnt1 policyUIEnt2 policyUIEnter
    policyUIOnekeySet policyUISlot2 policyUISlot3 policyUISlot4 preCharConfirm preCharList1
    preCharList2 preCharSlot2 prefightAid1 prefightAid1_2 prefightChar2 prefightItem1 pubBossFight
    pubBossSlot1 pvpUIEnter randomShopEnter rankUIEnter recruitConfirm reinforceUIEnter
    rewardUIEnter roomAddRole roomEnter1 sectionReward1 shenqiCloseBtn shenqiLvlupBtn shenqiSlot1
    shenqiSlotClose shenqiSlotLvlUpOne shenqiSlotReplace skill1 skill2 skill3 skillLevelUpBtn1
    skillListCloseBtn skillStoryFight soulBtnEnter spStage1Enter spStageFight stage1Enter
    stage2Enter stage3Enter stage4Enter stage5Enter stage6Enter stage7Enter stage8Enter stage9Enter
    stage10Enter stage12Enter stageChooseEnter talentClose talentEnter talentPractice teamBook2
    teamChar_1 teamChar_2_1 teamClose teamCompose teamEnter teamFightUI teamOneLevel towerEnter
    TowerExit towerFight useBigSkill winAgain winBack worldBossEnter)";

}  // namespace

const std::set<std::string>& getLessonWidgets() {
    // The iterators need a stream that has a name, so it can't be a temporary in the next line. It
    // must come before the set, which reads it to its end; since both are static, that happens
    // once, and a second reading would find nothing.
    static std::istringstream words(kNames);
    static const std::set<std::string> names{std::istream_iterator<std::string>(words), {}};
    return names;
}

}  // namespace Orvanta
