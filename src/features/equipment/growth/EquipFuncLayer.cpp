#include "features/equipment/growth/EquipFuncLayer.h"

#include "core/base/FindRecord.h"
#include "core/lists/ListRows.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/CheckBox.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/growth/EquipFuncLayerRefinTabController.h"
#include "features/equipment/growth/EquipFuncLayerReinforceTabController.h"
#include "features/equipment/growth/EquipFuncLayerTransferTabController.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/equipment/handbook/EquipSetHandbookUI.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/items/pack/ItemScrollView.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "server/ServerSession.h"
#include "server/transport/ScreenWait.h"
#include "town/navigation/WindowOpening.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

const FollowsRecord<EquipFuncLayer> kFollows(&EquipFuncLayer::followRecord);

constexpr char kLayout[] = "UI/EquipUI/EquipFuncLayer.csb";
constexpr int kReinforceTab = 0;
constexpr int kRefinTab = 1;

const PlayerScoped kForget(releaseKeptWindow<EquipFuncLayer>);

int findLeadersWeapon() {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    const int* weapon =
        leader ? findRecord(leader->m_saveEquipInstanceIdMap, CharacterEquipType::Weapon) : nullptr;
    return weapon ? *weapon : -1;
}

}  // namespace

EquipFuncLayer::EquipFuncLayer() : KeepsMoneyInSight(kWindowZOrder + 1) {
    ModuleUI::init();
    setTypeName(UITypeName::EquipFunc);
    GameRecord::getInstance()->m_charWindowLoaded = false;
}

EquipFuncLayer::~EquipFuncLayer() = default;

void EquipFuncLayer::showAsync(const std::function<void(EquipFuncLayer*)>& ready) {
    preLoadAsync([this, ready] {
        if (ready) ready(this);
        scheduler().runOnMainThread([] { sendDramaEvent("EquipFuncLayer_showImp"); });
    });
}

void EquipFuncLayer::switchTo(int tab) {
    Tab* next = findRecordAt(m_tabs, tab);
    if (!next || !next->panel) return;
    for (const Tab& other : m_tabs) other.panel->setVisible(&other == next);
    if (EquipFuncLayerTabController* former = getCurController()) former->onSwitchHide();
    m_curTab = tab;
    if (!next->controller) {
        next->controller = createController(tab);
        next->controller->onStartup();
        next->controller->onRegisterGuide();
    }
    next->controller->onSwitchShow();
    setTabBtnChecked(tab);
}

void EquipFuncLayer::changeCurEquip(int instanceId) {
    EquipFuncMgr::getInstance()->m_curEquipId = instanceId;
    if (EquipFuncLayerTabController* controller = getCurController()) controller->onCurEquipChanged();
}

EquipData* EquipFuncLayer::getCurEquip() const {
    return findEquip(EquipFuncMgr::getInstance()->m_curEquipId);
}

int EquipFuncLayer::getCurEquipId() const {
    return getCurEquip() ? EquipFuncMgr::getInstance()->m_curEquipId : -1;
}

void EquipFuncLayer::refreshEquipList() {
    fillList(PackDataSortType::Rarity);
}

void EquipFuncLayer::refreshEquips(const std::set<int>& instanceIds) {
    m_list->refreshItems(instanceIds);
}

void EquipFuncLayer::selectHeadItems(const std::set<int>& instanceIds) {
    m_list->selectItems(instanceIds);
}

void EquipFuncLayer::fireReinforceSuccess() const {
    if (const auto callback = m_reinforceSuccessCallback) callback();
}

void EquipFuncLayer::onEnter() {
    KeepsMoneyInSight::onEnter();
    m_isDisposed = false;
    fillList(PackDataSortType::None);
}

void EquipFuncLayer::onExit() {
    _dispose();
    m_reinforceSuccessCallback = nullptr;
    KeepsMoneyInSight::onExit();
}

void EquipFuncLayer::onReShow() {
    KeepsMoneyInSight::onReShow();
    if (EquipFuncLayerTabController* controller = getCurController()) controller->onReShow();
}

void EquipFuncLayer::followRecord() {
    if (!m_list) return;
    // By its growth a piece would move away from under the finger.
    refillInPlace(*m_list->getListView(), [this, former = m_list->getCells()] {
        fillList(PackDataSortType::None);
        m_list->arrangeLike(former);
        m_list->fillAtOnce();
    });
    if (EquipFuncLayerTabController* controller = getCurController()) controller->onSwitchShow();
}

void EquipFuncLayer::preparePreload() {
    scanLayouts({kLayout, "UI/EquipUI/LeftItemScrollView.csb", "UI/EquipUI/PackListItemNode.csb"});
}

void EquipFuncLayer::afterPreloaded() {
    if (!m_rootNode && !initImp()) return;
    EquipFuncMgr::getInstance()->m_curEquipId = -1;
    switchTo(kReinforceTab);
    const int first = m_pendingEquipId >= 0 ? std::exchange(m_pendingEquipId, -1) : findLeadersWeapon();
    if (first >= 0) changeCurEquip(first);
    GameRecord::getInstance()->m_charWindowLoaded = true;
}

void EquipFuncLayer::registerNeedToGuideNode() {
    if (!m_rootNode) return;
    registerGuideTarget(*this, m_tabButtons.get(kRefinTab), "equipSwitchRefin");
    for (const Tab& tab : m_tabs)
        if (tab.controller) tab.controller->onRegisterGuide();
}

bool EquipFuncLayer::initImp() {
    const bool isBuilt =
        initWithLayout(kLayout, {
                                    bind("equip-list-node", m_list),
                                    onTap("closeBtn", [this] { onCloseBtnClicked(); }),
                                    onTap("navEquipSetBtn", [this] { onNavEquipSetBtnClicked(); }),
                                });
    if (!isBuilt) return false;
    bindTabs();
    bindList();
    return true;
}

void EquipFuncLayer::bindTabs() {
    const ChildBinder children(m_rootNode);
    for (int tab = 0; tab < std::ssize(m_tabs); ++tab) {
        const std::string name = std::to_string(tab + 1);
        children(&m_tabs[tab].panel, "tabs-node/" + name);
        m_tabButtons.add(children.g<CheckBox*>("head-btns-node/" + name), [this, tab] {
            switchTo(tab);
            fireGuideCallback();
        });
    }
    NoticeManager::getInstance()->registerNode(StringDefine::NOTICE_NEW_REQUIP_REFORCE_TAB,
                                               m_tabButtons.get(kReinforceTab));
}

void EquipFuncLayer::bindList() {
    m_list->m_hostType = getTypeName();
    m_list->m_clickCallback = [this](PackListItemNode*, ItemBoxWithText* box, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) changeCurEquip(box->m_cellData.equipInstanceId);
    };
    m_list->m_rowCreatedCallback = [](PackListItemNode* row, const CellItemDataInfo& cell) {
        NoticeManager::getInstance()->registerNode(StringDefine::NoticeNewEquipTab(cell.equipInstanceId), row,
                                                   {0.5f, 0.5f}, {-16, -16});
    };
    refreshEquipList();
}

// The cells are shared, and the character window leaves them filtered.
void EquipFuncLayer::fillList(PackDataSortType order) {
    if (!m_list) return;
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Equip, UITypeName::None);
    m_list->setPackItemsWithPackListByType(ItemType::Equip, "", order);
}

std::unique_ptr<EquipFuncLayerTabController> EquipFuncLayer::createController(int tab) {
    Node& panel = *m_tabs[tab].panel;
    if (tab == kReinforceTab) return std::make_unique<EquipFuncLayerReinforceTabController>(*this, panel);
    if (tab == kRefinTab) return std::make_unique<EquipFuncLayerRefinTabController>(*this, panel);
    return std::make_unique<EquipFuncLayerTransferTabController>(*this, panel);
}

EquipFuncLayerTabController* EquipFuncLayer::getCurController() const {
    const Tab* tab = findRecordAt(m_tabs, m_curTab);
    return tab ? tab->controller.get() : nullptr;
}

void EquipFuncLayer::onCloseBtnClicked() {
    if (!isOnTop()) return;
    _dispose();
    closeWindow();
    sendDramaEvent("equipFuncLayer_close");
}

void EquipFuncLayer::onNavEquipSetBtnClicked() {
    if (!isOnTop()) return;
    EquipSetHandbookUI::createAsync([wait = ScreenWait(), held = RefPtr(this)](EquipSetHandbookUI* handbook) {
        if (held->isOnTop()) showWindow(withSound(handbook))->attachToGuideParent(held->m_parentGuideHelper);
    });
}

void EquipFuncLayer::_dispose() {
    if (std::exchange(m_isDisposed, true)) return;
    serverSession().uploadCacheWebserversOper([](bool) {});
}

}  // namespace Orvanta
