/*
 * Ties together the parts of the character window: heads, figure panel, property box and four
 * tabs. m_charInstanceId and m_curTab say what is shown, and the character is looked up in the
 * record afresh whenever it is needed. A choice among the heads goes through changeChar, which
 * redraws the common parts and then informs the open tab's controller. Controllers are made on the
 * first visit to their tab, and tellTab reaches just the current one. Preloading builds the
 * window, and onEnter and onExit frame the time in which it observes changes.
 */
#include "features/characters/window/CharInfoLayer.h"

#include "app/platform/analytics/PageEvents.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "features/characters/UnlockFromUI.h"
#include "features/characters/WhereToGet.h"
#include "features/characters/collection/FragmentSteps.h"
#include "features/characters/collection/showEntHandbook.h"
#include "features/characters/lists/CharHeadListNode.h"
#include "features/characters/popups/CharUpgradeUI.h"
#include "features/characters/window/PropertyLines.h"
#include "features/characters/window/panel/CharFigure.h"
#include "features/characters/window/panel/CharInfoPanelNode.h"
#include "features/characters/window/tabs/CharInfoLayerInfoTabController.h"
#include "features/characters/window/tabs/CharInfoLayerSkillTabController.h"
#include "features/characters/window/tabs/CharInfoLayerUpgradeRarityTabController.h"
#include "features/characters/window/tabs/CharInfoLayerUpgradeStarTabController.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/PlayerScoped.h"
#include "server/ServerSession.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/WindowOpening.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

const FollowsRecord<CharInfoLayer> kFollows(&CharInfoLayer::onReShow);

constexpr char kLayout[] = "UI/CharUI/CharUILayer.csb";
// One step above the windows' own order, so that what is lifted draws over them.
constexpr float kLiftedZOrder = kWindowZOrder + 1;

// The order is shared by kTabDots, by m_tabs and by the layout, whose nodes are named 1 to 4. A
// new tab has to be added in each of these and in createController.
enum TabIndex { kInfoTab, kStarTab, kSkillTab, kRarityTab, kTabCount };
// Beginnings of notice keys; showChar appends the character's id.
constexpr const char* kTabDots[kTabCount] = {"cc_equip_tab:", "cc_su_tab:", "cc_skill_tab:", "cc_av_tab:"};

const PlayerScoped kForget(releaseKeptWindow<CharInfoLayer>);

// Stands in when no character has been chosen yet or the chosen one is gone from the record.
// Callers check for null.
const CharacterData* findLeader() {
    return GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
}

}  // namespace

CharInfoLayer::CharInfoLayer() : KeepsMoneyInSight(kLiftedZOrder) {
    // Stays false until afterPreloaded has finished, so a failed build never sets it.
    GameRecord::getInstance()->m_charWindowLoaded = false;
}

CharInfoLayer::~CharInfoLayer() = default;

void CharInfoLayer::showAsync(const std::function<void(CharInfoLayer*)>& ready) {
    preLoadAsync([this, ready] {
        if (ready) ready(this);
    });
}

void CharInfoLayer::preparePreload() {
    scanLayouts({"UI/CharUI/skillListNode.csb", "UI/CharUI/SkillInfoNode.csb", kLayout,
                 "UI/CharUI/CharInfoPanelNode.csb", "UI/CharUI/CharDetailInfoItemHeadNode.csb"});
    m_preloadFiles.armatures.insert(CharFigure::kChangeEffect);
}

// Can run again on a built window: the layout is then kept, but the view goes back to the leader
// and the first tab. The second check stops after a failed build. The character is set before
// switchTo, so the tab's controller finds one when it starts.
void CharInfoLayer::afterPreloaded() {
    if (!isBuilt()) initImp();
    if (!isBuilt()) return;
    if (const CharacterData* leader = findLeader()) showChar(*leader);
    switchTo(kInfoTab);
    GameRecord::getInstance()->m_charWindowLoaded = true;
}

void CharInfoLayer::initImp() {
    setTypeName(UITypeName::Character);
    if (!initWithLayout(
            kLayout,
            {bind("left-node/char-info-node", m_panel), bind("left-node/prop-info-node", m_propertyBox),
             bind("right-node/head-node", m_heads), bind("closeBtn", m_closeBtn),
             bind("navCharSetBtn", m_handbookBtn), bindOptional("left-node/levelBtn", m_levelBtn),
             onTap("closeBtn", [this] { onCloseBtnClicked(); }),
             onTap("navCharSetBtn", [this] { onNavCharSetBtnClicked(); })}))
        return;
    // The level button is optional in the layout, hence its separate listener and the null check
    // in refreshLevel.
    if (m_levelBtn) m_levelBtn->addClickEventListener([this](Ref*) { onLevelBtnClicked(); });
    m_panel->m_window = this;
    m_heads->m_headCallback = [this](const CharacterData& character) { changeChar(character); };
    for (int index = 0; index < kTabCount; ++index) bindTab(index);
    NoticeManager::getInstance()->registerNode("cc_hb_nav", m_handbookBtn);
}

void CharInfoLayer::bindTab(int index) {
    Tab& tab = m_tabs[index];
    const std::string name = std::to_string(index + 1);
    const ChildBinder children(m_rootNode);
    children(&tab.panel, "left-node/tabs-node/" + name);
    auto* button = children.g<CheckBox*>("left-node/head-btns-node/" + name);
    // initImp binds the tabs in index order, which get(index) relies on.
    m_tabButtons.add(button);
    button->addEventListener([this, index](Ref*, CheckBox::EventType event) {
        // A tap on the open tab would uncheck its box. It is checked again at once, and the tab
        // isn't switched.
        if (event == CheckBox::EventType::unselected) return m_tabButtons.get(index)->setSelected(true);
        audio_utils::playUISound("click");
        switchTo(index);
        finishGuideStep();
    });
}

void CharInfoLayer::onEnter() {
    KeepsMoneyInSight::onEnter();
    // Arms _dispose again for the next onExit.
    m_isDisposed = false;
    ____is_in_equip_layer = true;
    GlobalObservableCenter::getInstance()->AddObserver(this);
    if (!isBuilt()) return;
    // The heads are rebuilt before showChar selects one of them. The character is looked up again
    // because the record may have changed while the window was away.
    m_heads->refreshUI();
    if (const CharacterData* character = getCurChar()) showChar(*character);
    tellTab(&CharInfoLayerTabController::onSwitchShow);
    _setAllEquipNodeUp(false);
}

void CharInfoLayer::onExit() {
    // Observing ends first, so notices set off by _dispose no longer reach this window.
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
    _dispose();
    ____is_in_equip_layer = false;
    KeepsMoneyInSight::onExit();
}

// The collection may have given a star, and the equipment window new strength.
void CharInfoLayer::onReShow() {
    KeepsMoneyInSight::onReShow();
    if (!isBuilt()) return;
    m_heads->refreshUI();
    m_panel->refreshStar();
    m_panel->refreshPower();
    m_panel->refreshEquip();
    tellTab(&CharInfoLayerTabController::onReShow);
    refreshTotalProp();
}

void CharInfoLayer::registerNeedToGuideNode() {
    GuideHelper* guide = m_parentGuideHelper;
    if (!guide || !isBuilt()) return;
    guide->registerNodeToGuideMap(m_tabButtons.get(kSkillTab), "guide_charSwitchSkill", "charSwitchSkill");
    guide->registerNodeToGuideMap(m_tabButtons.get(kRarityTab), "guide_charSwitchAdvance",
                                  "charSwitchAdvance");
    guide->registerNodeToGuideMap(m_closeBtn, "guide_charUIClose", "charUIClose");
    guide->registerNodeToGuideMap(m_handbookBtn, "guide_navCharSetBtn", "navCharSetBtn");
    m_panel->attachToGuideParent(guide);
    // Sent after the nodes are registered, so a guide started by this event can find them.
    scheduler().runOnMainThread([] { DramaManager::getGlobalDramaManager()->onUserEvent("EquipLayer_end"); });
}

void CharInfoLayer::OBS_fragmentChanged(const std::string& itemId) {
    const CharacterData* character = getCurChar();
    // Fragments of other characters don't concern the open tab.
    if (character && itemId == getFragmentIdOf(character->m_infoId))
        tellTab(&CharInfoLayerTabController::onFragmentChanged);
}

void CharInfoLayer::OBS_recordReloaded() {
    // After a reload the old instance id may no longer be found, and the leader takes its place.
    // With neither, the window is left as it was.
    const CharacterData* character = getCurChar() ? getCurChar() : findLeader();
    if (!isBuilt() || !character) return;
    m_heads->refreshUI();
    // The reloaded record may hold the same character with new values, so the panel drops the old
    // one before it is shown again.
    m_panel->forgetChar();
    changeChar(*character);
}

void CharInfoLayer::switchTo(int index) {
    Tab* tab = findRecordAt(m_tabs, index);
    if (!tab || !isBuilt()) return;
    // The former tab must hear this before m_curTab changes, because tellTab finds its receiver by
    // that index. On the very first switch there is no controller yet, and nothing happens.
    tellTab(&CharInfoLayerTabController::onSwitchHide);
    m_curTab = index;
    for (const Tab& other : m_tabs) other.panel->setVisible(&other == tab);
    // onStartup comes once, when a tab is first opened, while onSwitchShow comes at each switch to
    // it, even to the tab already open.
    if (!tab->controller) {
        tab->controller = createController(index);
        tab->controller->onStartup();
    }
    tab->controller->onSwitchShow();
    setTabBtnChecked(index);
    refreshTotalProp();
    // The info tab does without the common property box.
    m_propertyBox->setVisible(index != kInfoTab);
}

// Needs the panel that bindTab has bound. The info tab is the default case, so kInfoTab has no
// case of its own.
std::unique_ptr<CharInfoLayerTabController> CharInfoLayer::createController(int index) {
    Node& panel = *m_tabs[index].panel;
    switch (index) {
        case kStarTab:
            return std::make_unique<CharInfoLayerUpgradeStarTabController>(*this, panel);
        case kSkillTab:
            return std::make_unique<CharInfoLayerSkillTabController>(*this, panel);
        case kRarityTab:
            return std::make_unique<CharInfoLayerUpgradeRarityTabController>(*this, panel);
        default:
            return std::make_unique<CharInfoLayerInfoTabController>(*this, panel);
    }
}

void CharInfoLayer::setTabBtnChecked(int index) {
    m_tabButtons.checkAndLock(index);
}

// showChar alone doesn't inform the tab. afterPreloaded and onEnter use it that way because they
// send the tab onSwitchShow right after.
void CharInfoLayer::changeChar(const CharacterData& character) {
    showChar(character);
    tellTab(&CharInfoLayerTabController::onChangeChar);
}

void CharInfoLayer::showChar(const CharacterData& character) {
    // Set first, since refreshTotalProp finds its character by this id.
    m_charInstanceId = character.m_saveInstanceId;
    m_panel->refreshChar(character);
    refreshTotalProp();
    m_heads->selectChar(character.m_infoId);
    // The keys contain the character's id, so the buttons are registered anew for each character.
    // An id of ASSA_1 makes the skill tab's key cc_skill_tab:ASSA_1.
    for (int index = 0; index < kTabCount; ++index)
        NoticeManager::getInstance()->registerNode(kTabDots[index] + character.m_infoId,
                                                   m_tabButtons.get(index));
}

// Keeping the id instead of a pointer means that a reloaded record can't leave a stale one behind.
// The result is null when the id isn't in the map.
const CharacterData* CharInfoLayer::getCurChar() const {
    return findRecord(GameRecord::getInstance()->m_characterDataMap, m_charInstanceId);
}

CharInfoLayerTabController* CharInfoLayer::getCurTabController() const {
    const Tab* tab = findRecordAt(m_tabs, m_curTab);
    return tab ? tab->controller.get() : nullptr;
}

bool CharInfoLayer::isCurTabNeedGacha() const {
    // Without a controller the answer is true.
    return !getCurTabController() || getCurTabController()->isNeedGacha();
}

// Hidden tabs don't hear the event and have to bring themselves up to date in onSwitchShow.
void CharInfoLayer::tellTab(void (CharInfoLayerTabController::*event)()) {
    if (CharInfoLayerTabController* tab = getCurTabController()) (tab->*event)();
}

void CharInfoLayer::refreshTotalProp() {
    const CharacterData* character = getCurChar();
    if (!character) return;
    const PropertyLines lines{*m_propertyBox, "  "};
    // This is the player's level; the character's own level stands on the button that refreshLevel
    // fills.
    lines.show("lev-richlabel", "CharLevel", std::to_string(GameRecord::getUserLevel()));
    lines.showProperties(*character);
    refreshLevel(*character);
}

// Its own, which scrolls raise.
void CharInfoLayer::refreshLevel(const CharacterData& character) {
    if (!m_levelBtn) return;
    bindChildren(m_levelBtn, {showText("label", localized("Lv%d", character.m_saveLevel))});
    NoticeManager& notices = *NoticeManager::getInstance();
    // The key changes with the character, so the button is registered before the notices are
    // worked out again.
    notices.registerNode("cc_lv_btn:" + character.m_infoId, m_levelBtn);
    notices.updateCharUpgradeNotice();
}

void CharInfoLayer::refreshNumbers() {
    if (!isBuilt()) return;
    m_panel->refreshPower();
    refreshTotalProp();
    tellTab(&CharInfoLayerTabController::onNumbersChanged);
}

void CharInfoLayer::refreshStarInfo(const std::string& characterId) {
    m_heads->refreshChar(characterId, true);
    m_panel->refreshStar();
    // The open tab is informed twice: refreshNumbers sends onNumbersChanged, and the star event
    // follows.
    refreshNumbers();
    tellTab(&CharInfoLayerTabController::onRefreshCharStar);
}

void CharInfoLayer::refreshRarityInfo(const std::string& characterId) {
    m_heads->refreshChar(characterId, true);
    m_panel->refreshNameColor();
    refreshNumbers();
    tellTab(&CharInfoLayerTabController::onAdvanceLv);
}

// Links open a window. Without them the item's introduction appears, but just when too few are
// owned: with 5 needed, owning 3 shows it and owning 5 shows nothing. The visit is logged in each
// of these cases.
void CharInfoLayer::onNotEnoughItem(const ItemDataInfo* item, int count) {
    if (!item) return;
    ItemReverseLinkUI* links = createWhereToGet({item->ItemID, count, isCurTabNeedGacha()},
                                                m_parentGuideHelper, leaveAndReturnTo(kName));
    if (links && links->hasLinks()) {
        showWindow(links);
    } else if (GameRecord::getInstance()->getItemInfoItemCount(item->ItemID) < count) {
        // Where no link leads, the item's own words tell the way.
        showNotice(localized(item->Introduction));
    }
    logEnterDhammaReversePage(item->ItemID);
}

void CharInfoLayer::onNavCharSetBtnClicked() {
    if (!isOnTop()) return;
    const CharacterData* character = getCurChar();
    // Without a current character the id passed is empty. The callback holds a reference, so the
    // window still exists when the guide step ends.
    showEntHandbook(static_cast<int>(ItemType::PlayRole), character ? character->m_infoId : "",
                    m_parentGuideHelper, [window = RefPtr(this)] { window->finishGuideStep(); });
}

void CharInfoLayer::onLevelBtnClicked() {
    // The popup gets the instance id, not the info id that notices and heads use.
    if (isOnTop()) showWindow(CharUpgradeUI::create(m_charInstanceId));
}

void CharInfoLayer::onDemoBtnClicked() {
    if (const CharacterData* character = isOnTop() ? getCurChar() : nullptr)
        tryCharacterOut(character->m_infoId, UnlockFromUI::EquipLayer);
}

void CharInfoLayer::onAutoEquipClicked() {
    m_panel->autoChangeEquip();
    finishGuideStep();
}

void CharInfoLayer::onCloseBtnClicked() {
    // Leaving goes through the panel, so an unbuilt window just finishes the guide step.
    if (isBuilt()) m_panel->_exitUIWithCloseBtn();
    finishGuideStep();
}

void CharInfoLayer::_setAllEquipNodeUp(bool up) {
    if (isBuilt()) m_panel->_setAllEquipNodeUp(up);
}

void CharInfoLayer::_setCloseBtnUp(bool up) {
    // The button's order is left alone outside the window's time on stage and while a drama plays.
    if (!____is_in_equip_layer || !m_closeBtn || DramaManager::getGlobalDramaManager()->isDramaPlaying())
        return;
    // A parameter of 0.5 or less turns off both lifting and lowering.
    if (getFormulaParam("charInfoLayerHackCloseBtn", 1) > 0.5f)
        m_closeBtn->setAllGlobalZOrder(up ? kLiftedZOrder : kWindowZOrder);
}

// Runs once per entry, since onEnter resets the flag. The cached operations are sent off without
// waiting for the result, and the town's figures are refreshed just when the town is the running
// scene.
void CharInfoLayer::_dispose() {
    if (std::exchange(m_isDisposed, true)) return;
    serverSession().uploadCacheWebserversOper([](bool) {});
    if (MainTownScene* town = MainTownScene::getSelf(); town && town->isRunning())
        MainTownScene::refreshPlayerShow();
}

}  // namespace Orvanta
