#include "features/characters/collection/EntHandbookUI.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/Button.h"
#include "features/characters/WhereToGet.h"
#include "features/characters/collection/CharFriendshipPersentLayer.h"
#include "features/characters/collection/CollectionAdds.h"
#include "features/characters/collection/CollectionRules.h"
#include "features/characters/collection/EntBagView.h"
#include "features/characters/collection/EntDetailPanel.h"
#include "features/characters/collection/FragmentSteps.h"
#include "features/characters/popups/UnlockRoleEffectExUI.h"
#include "features/characters/popups/UnlockRoleEffectUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordViews.h"
#include "player/rules/GuideStatus.h"
#include "record/OwnedEntities.h"
#include "record/PlayerScoped.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"
#include "server/ServerSession.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<EntHandbookUI> kFollows(&EntHandbookUI::onReShow);

using Relayout = EntBagView::Relayout;

constexpr char kLayout[] = "UI/TeamUI/TeamLayer.csb";
constexpr char kWindowName[] = "EntHandbookUI";
// The one whom the tutorial has the player recruit.
constexpr char kGuidedCharacter[] = "Girl_by";

const PlayerScoped kForget([] {
    if (EntHandbookUI* window = EntHandbookUI::m_self) window->forgetPlayer();
});

int tabIndexOf(ItemType type) {
    return type == ItemType::AidRole ? 1 : type == ItemType::PolicyRole ? 2 : 0;
}

}  // namespace

EntHandbookUI::EntHandbookUI() = default;

EntHandbookUI::~EntHandbookUI() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
    CharAdvanceRarityMgr::getInstance()->RemoveObserver(this);
}

BaseAdds EntHandbookUI::calTotalHaveAdd() {
    return sumCollectionBonuses();
}

void EntHandbookUI::showAsync(const std::function<void(EntHandbookUI*)>& ready, int roleType,
                              const std::string& roleId) {
    m_openType = roleType;
    m_focusId = roleId;
    preLoadAsync([this, ready] {
        if (ready) ready(this);
    });
}

void EntHandbookUI::forgetPlayer() {
    m_actionShown = false;
    for (CollectionTab& tab : m_tabs) {
        tab.getGrid().updateData({});
        tab.fillAgain();
    }
}

void EntHandbookUI::switchTab(int tab) {
    if (m_tabs.empty()) return;
    m_curTab = tab;
    for (int index = 0; CollectionTab & one : m_tabs) one.setChosen(index++ == tab);
    m_tabs[tab].bringUpToDate();

    EntBagView& grid = m_tabs[tab].getGrid();
    if (m_parentGuideHelper && m_tabs[tab].getType() == ItemType::AidRole && !grid.m_items.empty())
        m_parentGuideHelper->registerNodeToGuideMap(grid.m_items.front().m_cell, "guide_teamChar_2_1",
                                                    "teamChar_2_1");
    grid.setSelectIndex(std::max(m_focusId.empty() ? grid.m_selectIndex : grid.indexOf(m_focusId), 0));
    m_focusId.clear();
    refreshCurEntInfo();
}

void EntHandbookUI::refreshCurEntInfo() {
    if (const EntBagData* entry = getSelected()) {
        showEntDetails(*m_rootNode, *entry);
        const EntBagInfoViewData view = entry->getInfoViewData();
        m_adds->setBaseAdd(view.m_ownAdds);
        m_adds->setHaveAdd(view.m_collectAdds);
    }
    m_adds->hiddenPolicyAddLabel(m_tabs[m_curTab].getType() != ItemType::PolicyRole);
}

void EntHandbookUI::refreshTotals() {
    const auto [atk, def, hp, skill] = calTotalHaveAdd();
    m_adds->setTotalBuff(atk, hp, def, skill);
}

void EntHandbookUI::onInfoUpBtnClicked() {
    if (isOnTop()) m_actionShown = false;
    if (m_actionShown) return;
    if (!getSelected()) return finishGuideStep();
    const EntBagData entry = *getSelected();
    const EntBagInfoViewData view = entry.getInfoViewData();
    const int needed = view.getFragmentsForNextStep();
    if (needed <= 0 || (view.m_owned && view.m_starLevel >= kMaxStarLevel)) return;
    if (view.m_fragmentOwned < needed) {
        showWindow(createWhereToGet({view.m_fragmentId, needed}, m_parentGuideHelper,
                                    leaveAndReturnTo(kWindowName)));
        return;
    }
    m_actionShown = true;
    const auto done = [self = RefPtr<EntHandbookUI>(this), entry, wasOwned = view.m_owned](bool success) {
        if (success) wasOwned ? self->onStarRaised(entry) : self->onRecruited(entry);
        if (!wasOwned) NoticeManager::getInstance()->updateEntHandbook();
    };
    view.m_owned ? requestStarUp(entry, *this, done) : requestRecruit(entry, done);
}

void EntHandbookUI::onFriendshipBtnClicked() {
    const EntBagData* entry = getSelected();
    if (!isOnTop() || !entry || entry->m_type != ItemType::PlayRole) return;
    CharFriendshipPersentLayer::persentLayer(entry->m_infoId, kWindowName);
}

void EntHandbookUI::preparePreload() {
    scanLayouts({kLayout});
}

void EntHandbookUI::afterPreloaded() {
    if (m_rootNode || !initImp()) return;
    GlobalObservableCenter::getInstance()->AddObserver(this);
    CharAdvanceRarityMgr::getInstance()->AddObserver(this);
}

// Other windows give stars and members, too, while this one is closed.
void EntHandbookUI::onEnter() {
    ModuleUI::onEnter();
    if (m_tabs.empty()) return;
    if (m_recordId != serverSession().getCurrentRecordId()) OBS_recordReloaded();
    for (CollectionTab& tab : m_tabs) {
        tab.checkOwnedCount();
        tab.sortAgain();
    }
    if (std::exchange(m_wasEntered, true)) {
        m_adds->forgetSums();
        refreshTotals();
    }
    switchTab(tabIndexOf(static_cast<ItemType>(std::exchange(m_openType, -1))));
    m_actionShown = false;
}

void EntHandbookUI::onReShow() {
    m_actionShown = false;
    if (m_tabs.empty() || m_tabs[m_curTab].isUpToDate()) return;
    switchTab(m_curTab);
    m_adds->forgetSums();
    refreshTotals();
}

void EntHandbookUI::registerNeedToGuideNode() {
    if (m_tabs.empty()) return;
    GuideHelper& guide = *m_parentGuideHelper;
    guide.registerNodeToGuideMap(m_rootNode->getChildByName("close-btn"), "guide_teamClose", "teamClose");
    guide.registerNodeToGuideMap(m_rootNode->getChildByName("info-up-bwl"), "guide_teamCompose",
                                 "teamCompose");
    guide.registerNodeToGuideMap(&tabOf(ItemType::AidRole).getButton(), "guide_teamBook2", "teamBook2");
    for (const EntBagData& entry : tabOf(ItemType::PlayRole).getGrid().m_items)
        registerGuidedCell(entry.m_infoId, entry.m_cell);
}

void EntHandbookUI::OBS_playerCreated(const CharacterData* character) {
    tabOf(ItemType::PlayRole).getGrid().onCharUnlocked(character, Relayout::later);
    tabOf(ItemType::PlayRole).sortAgain();
}

void EntHandbookUI::OBS_aidCreated(const AidEntData* aid) {
    tabOf(ItemType::AidRole).getGrid().onAidUnlocked(aid, Relayout::later);
    tabOf(ItemType::AidRole).sortAgain();
}

void EntHandbookUI::OBS_policyRoleCreated(const PolicyEntData* piece) {
    tabOf(ItemType::PolicyRole).getGrid().onPolicyRoleUnlocked(piece, Relayout::later);
    tabOf(ItemType::PolicyRole).sortAgain();
}

void EntHandbookUI::OBS_fragmentChanged(const std::string& fragmentId) {
    const EntBagData* selected = getSelected();
    if (isRunning() && selected && getFragmentIdOf(selected->m_infoId) == fragmentId) refreshCurEntInfo();
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(fragmentId);
    for (CollectionTab& tab : m_tabs)
        if (fragment && tab.getType() == fragment->type) tab.sortAgain();
}

void EntHandbookUI::OBS_recordReloaded() {
    for (CollectionTab& tab : m_tabs) tab.fillAgain();
    m_recordId = serverSession().getCurrentRecordId();
}

void EntHandbookUI::OBS_OnCharAdvanceLvChanged(bool success, int charInstanceId) {
    CollectionTab& characters = tabOf(ItemType::PlayRole);
    if (success && characters.isUpToDate()) characters.getGrid().onCharAdvanceLev(charInstanceId);
}

bool EntHandbookUI::initImp() {
    ButtonWithLabel* friendship = nullptr;
    if (!initWithLayout(kLayout, {bind("friendship-btn", friendship), onTap("close-btn", [this] { close(); }),
                                  onTap("friendship-btn", [this] { onFriendshipBtnClicked(); }),
                                  onTap("info-up-bwl", [this] { onInfoUpBtnClicked(); })}))
        return false;
    friendship->setColorType(ButtonWithLabel::ColorType::gold);
    friendship->setBtnLabelString(localized("id_qinyuan"));
    addTab(ItemType::PlayRole, "hb_r_tab");
    addTab(ItemType::AidRole, "hb_a_tab");
    addTab(ItemType::PolicyRole, "hb_p_tab");
    EntBagView* characters = &tabOf(ItemType::PlayRole).getGrid();
    characters->m_onCellCreated = [this, characters](int index, ItemBoxWithText* cell) {
        if (isRunning()) registerGuidedCell(characters->m_items[index].m_infoId, cell);
    };

    // The real totals jump in when the window first opens.
    m_adds = std::make_unique<CollectionAdds>(*m_rootNode);
    m_adds->setTotalBuff(100, 100, 100, 100);
    refreshTotals();
    m_recordId = serverSession().getCurrentRecordId();
    return true;
}

void EntHandbookUI::addTab(ItemType type, const char* noticeKey) {
    const int index = static_cast<int>(m_tabs.size());
    const std::string name = "mark-" + std::to_string(index + 1) + "-btn";
    Button* button = nullptr;
    Node* pattern = nullptr;
    bindChildren(m_rootNode, {bind(name, button), bind("pattern-scrollview", pattern),
                              onTap(name, [this, index] { onTabTapped(index); })});
    m_tabs.emplace_back(type, *button, *pattern).getGrid().m_onSelect = [this, index] {
        if (index == m_curTab) onCellSelected();
    };
    NoticeManager::getInstance()->registerNode(noticeKey, button);
}

void EntHandbookUI::onTabTapped(int tab) {
    AudioManager::getInstance()->playSoundEffectOnce("enthandbook_tab", true);
    m_adds->forgetSums();
    switchTab(tab);
    finishGuideStep();
}

void EntHandbookUI::onCellSelected() {
    finishGuideStep();
    m_adds->forgetSums();
    refreshCurEntInfo();
}

void EntHandbookUI::close() {
    if (!isOnTop()) return;
    finishGuideStep();
    closeIfOnTop();
}

void EntHandbookUI::registerGuidedCell(const std::string& infoId, Node* cell) {
    if (m_parentGuideHelper && infoId == kGuidedCharacter)
        m_parentGuideHelper->registerNodeToGuideMap(cell, "guide_teamChar_1", "teamChar_1");
}

CollectionTab& EntHandbookUI::tabOf(ItemType type) {
    return m_tabs[tabIndexOf(type)];
}

const EntBagData* EntHandbookUI::getSelected() const {
    return m_tabs.empty() ? nullptr : m_tabs[m_curTab].getGrid().getSelected();
}

void EntHandbookUI::onRecruited(const EntBagData& entry) {
    EntBagView& grid = tabOf(entry.m_type).getGrid();
    grid.onItemUnlocked(grid.indexOf(entry.m_infoId), Relayout::now);
    refreshCurEntInfo();
    refreshTotals();
    if (entry.m_type == ItemType::PlayRole) {
        presentCharacter(entry.m_infoId);
    } else if (UnlockRoleEffectExUI* popup = UnlockRoleEffectExUI::create()) {
        popup->playWith(entry.m_type, entry.m_infoId);
        showGrowthResult(popup, m_parentGuideHelper);
    }
    finishGuideStep();
}

void EntHandbookUI::presentCharacter(const std::string& characterId) {
    finishGuideStep();
    if (const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(characterId))
        OverlapHint::checkAndShowCreateChar(localized(info->visual.Title), info->visual.Rarity);
    showGrowthResult(UnlockRoleEffectUI::create(findOwnedCharacter(characterId)), m_parentGuideHelper);
    scheduler().runOnMainThread([self = RefPtr<EntHandbookUI>(this)] { self->switchTab(0); });
}

void EntHandbookUI::onStarRaised(const EntBagData& entry) {
    setInnerLogicGuideStatus("guide_out_unlock");
    finishGuideStep();
    EntBagView& grid = tabOf(entry.m_type).getGrid();
    grid.onItemUpgredeStar(grid.indexOf(entry.m_infoId));
    refreshCurEntInfo();
    refreshTotals();
}

}  // namespace Orvanta
