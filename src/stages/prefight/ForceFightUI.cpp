/*
 * Shows the team's power against the suggested one and sends taps on eight shortcuts to the
 * windows or scenes behind them. Entering the window, or getting touch back while it runs,
 * refreshes the reinforce dot and the power, and a power above the suggested one closes the
 * window. The callback then gets null, while the fight button passes it the window itself. Notice
 * dots come from two managers: the reinforce dot is switched here, and the others are registered
 * per shortcut.
 */
#include "stages/prefight/ForceFightUI.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/Button.h"
#include "features/characters/talents/TalentUI.h"
#include "features/companions/pets/PetManagerUI.h"
#include "features/equipment/forge/EquipCreateLayer.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/policy/PolicyLayerV3.h"
#include "features/shop/gacha/GatyaUI.h"
#include "record/GameRecord.h"
#include "server/transport/ScreenWait.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/MainSceneNoticeManager.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr char kSource[] = "ForceFightUI";
constexpr char kReinforceDot[] = "ForceFightbtn3";
constexpr Vec2 kDotPlace{0.55f, 0.7f};
constexpr LabelLook kTitleLook{.fontSize = 34, .color = {225, 120, 0}, .fitWidth = 480};

// Types missing here get no dot from NoticeManager; ReinforceEquip has its own through
// kReinforceDot.
const std::map<FFBtnType, const char*> kDots{
    {FFBtnType::SkillUp, "notice_force_hint_skill"},
    {FFBtnType::DhammaUp, "notice_force_hint_dhamma"},
    {FFBtnType::Talent, "notice_force_hint_talent"},
    {FFBtnType::BuyChar, "notice_force_hint_gacha_char"},
    {FFBtnType::RoleLevelUp, "notice_force_hint_char_level_up"},
};

// An equipped id with no record is skipped, and no leader or nothing worn gives false. The
// comparison is strict: with a maximum of 50, a piece at 49 counts and one at 50 doesn't.
bool canLeaderReinforce() {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* leader = record.getCurRoleData(StageType::Normal, 0);
    const float most = getFormulaParam("maxReinforceLevel", 1);
    return leader && std::ranges::any_of(leader->m_saveEquipInstanceIdMap, [&](const auto& worn) {
               const EquipData* equip = findRecord(record.m_equipDataMap, worn.second);
               return equip && equip->m_level < most;
           });
}

void refreshReinforceDot() {
    MainSceneNoticeManager& dots = *MainSceneNoticeManager::getInstance();
    // The old notice goes before a new one may be added, so repeated refreshes don't pile up on
    // the key, and it stays off once nothing can be reinforced.
    if (dots.getHasNotice(kReinforceDot)) dots.minusNotice(kReinforceDot);
    if (canLeaderReinforce()) dots.addNotice(kReinforceDot);
}

void openReinforce() {
    EquipFuncLayer::getInstance()->showAsync([](EquipFuncLayer* window) {
        window->m_openSound = "char_open";
        showWindow(window);
    });
}

}  // namespace

bool ForceFightUI::init(int suggestedPower, const Callback& callback) {
    m_suggestedPower = suggestedPower;
    m_callback = callback;
    if (!initWithLayout("UI/StageChoose/ForceFightLayer.csb",
                        {bind("allBgNode/Button_1", m_closeButton), bind("goFightBtn", m_fightButton),
                         bindIn("fightNumberNode", m_powerLabel, {.fontSize = 26, .anchor = {0, 0.5f}}),
                         showTextIn("allBgNode/tishiTitleNode", localized("ForceFightTitleStr"), kTitleLook),
                         onTap("allBgNode/Button_1", [this] { closeIfOnTop(); }),
                         onTap("goFightBtn", [this] { fightAnyway(); })}))
        return false;
    m_fightButton->setBtnLabelString(localized("ForceFight"));
    bindShortcuts();
    return true;
}

void ForceFightUI::onEnter() {
    ModuleUI::onEnter();
    // Attached on entry and detached in onExit under the same key, so the two calls must stay a
    // pair.
    MainSceneNoticeManager::getInstance()->attach(
        kReinforceDot, m_shortcuts[static_cast<int>(FFBtnType::ReinforceEquip)], kDotPlace);
    refreshReinforceDot();
    NoticeManager::getInstance()->updateCharUpgradeNotice();
    _freshPower();
}

void ForceFightUI::onExit() {
    MainSceneNoticeManager::getInstance()->detach(kReinforceDot);
    ModuleUI::onExit();
}

void ForceFightUI::enableUItouch(bool isEnabled) {
    m_closeButton->setEnabled(isEnabled);
    m_fightButton->setTouchEnabled(isEnabled);
    for (ForceFightBtn* shortcut : m_shortcuts) shortcut->setEnabled(isEnabled);
    // Switching off, or a call before the window runs, stops here. Otherwise the power may have
    // grown while touch was off, so it is read again, which can close the window.
    if (!isEnabled || !isRunning()) return;
    refreshReinforceDot();
    _freshPower();
}

void ForceFightUI::openShortcut(FFBtnType type) {
    switch (type) {
        case FFBtnType::SkillUp:
        case FFBtnType::RoleLevelUp:
            return MainTownScene::jumpToThisSceneAndShowEquipUI();
        case FFBtnType::DhammaUp:
            return MainTownScene::jumpToThisSceneAndShowDhammaUI(kSource);
        case FFBtnType::Stone:
        case FFBtnType::Pet:
            return openPets();
        case FFBtnType::ReinforceEquip:
            return openReinforce();
        case FFBtnType::Talent:
            return openTalents();
        case FFBtnType::BuyChar:
            GatyaUI::jumpToThisScene();
            return logEnterGachaPage(kSource);
    }
}

void ForceFightUI::openForge() {
    showWindow(EquipCreateLayer::getInstance());
    logEnterForgePage(kSource);
}

void ForceFightUI::openPolicy() {
    // The policy window may arrive later, so the callback holds this one to have its guide parent
    // at hand even if it has been closed meanwhile.
    PolicyLayerV3::getInstance()->showAsync([advice = RefPtr(this)](PolicyLayerV3* window) {
        showWindow(window);
        window->refreshWhenOpen();
        window->attachToGuideParent(advice->m_parentGuideHelper);
    });
}

void ForceFightUI::bindShortcuts() {
    for (std::size_t i = 0; i < m_shortcuts.size(); ++i) {
        // The index ties everything together: 3 is btnAllNode/btn3, its tap area
        // btnAllNode/btn3/btn1, and ReinforceEquip. The layout's numbering must follow the enum.
        const auto type = static_cast<FFBtnType>(i);
        const std::string name = "btnAllNode/btn" + std::to_string(i);
        // The name is a std::string, so an unqualified bind would also find std::bind through
        // argument-dependent lookup.
        bindChildren(m_rootNode, {Orvanta::bind(name, m_shortcuts[i]),
                                  onTap(name + "/btn1", [this, type] { openShortcut(type); })});
        m_shortcuts[i]->setFFBtnBtpe(type);
        if (const auto* dot = findRecord(kDots, type))
            NoticeManager::getInstance()->registerNode(*dot, m_shortcuts[i], kDotPlace);
    }
}

void ForceFightUI::fightAnyway() {
    // The callback may close the window, so this reference keeps it alive until the call returns.
    // Touch goes off first, so a second tap can't start the fight again; enableUItouch turns it
    // back on.
    const RefPtr<ForceFightUI> held(this);
    m_fightButton->setTouchEnabled(false);
    if (m_callback) m_callback(this);
}

void ForceFightUI::_freshPower() {
    const int power = GameRecord::getInstance()->getVisualBattlePoint(true);
    m_powerLabel->setString(createStringFromFormat("[fontColor=255#0#0]%d/[]%d", power, m_suggestedPower));
    // Equal power isn't enough: with 1000 suggested, 1000 stays open and 1001 closes.
    if (power <= m_suggestedPower) return;
    // The stack of windows may be in the middle of a change.
    scheduler().runOnMainThread([advice = RefPtr(this)] {
        // By the time this runs another window may lie on top, and then nothing is closed or
        // reported; a later refresh tries again.
        if (!advice->isOnTop()) return;
        advice->closeWindow();
        if (advice->m_callback) advice->m_callback(nullptr);
    });
}

void ForceFightUI::openPets() {
    if (!GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::Pet)) {
        showNotice(localized("pet is locked"));
        return;
    }
    if (PetManagerUI* pets = showWindow(PetManagerUI::create()))
        pets->attachToGuideParent(m_parentGuideHelper);
    logEnterPetPage(kSource);
}

void ForceFightUI::openTalents() {
    TalentUI::createAsync([wait = ScreenWait(), advice = RefPtr(this)](TalentUI* talents) {
        talents->attachToGuideParent(advice->m_parentGuideHelper);
        talents->m_openSound = "char_open";
        showWindow(talents);
        logEnterTalentPage(kSource);
    });
}

}  // namespace Orvanta
