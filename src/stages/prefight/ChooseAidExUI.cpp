#include "stages/prefight/ChooseAidExUI.h"

#include "app/Navigation.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "features/characters/WhereToGet.h"
#include "features/characters/collection/EntBagView.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/types/AidEntData.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {

namespace {

using State = EntBagData::State;

constexpr int kSlots = 3;
constexpr char kSource[] = "ChooseAidExUI";

State stateOf(const std::string& infoId) {
    const GameRecord& record = *GameRecord::getInstance();
    for (const int instanceId : record.m_curAidId) {
        const AidEntData* aid = findRecord(record.m_aidEntDataMap, instanceId);
        if (aid && aid->m_infoId == infoId) return State::Used;
    }
    return State::Available;
}

// Those with a small letter show only once the player has them; the leader can't aid itself.
bool isListed(const std::string& infoId, const AidEntData* owned) {
    if (!infoId.starts_with("Aid") && !(owned && infoId.starts_with("aid"))) return false;
    return !owned || owned->m_saveRelatedInstanceId < 0 ||
           owned->m_saveRelatedInstanceId != GameRecord::getInstance()->getCurRoleId(StageType::Normal, 0);
}

void followLink(const EntBagData& entry, const std::string& target) {
    if (target != kRandomShopLink) ModuleUI::popWindowAtOnce();
    if (target != "nav:enthandbook_ui") return navigationFromMainTo(target, kSource);
    MainTownSceneRestoreUIStack::getInstance()->storeUI(
        "EntHandbookUI", {{"role_type", static_cast<int>(entry.m_type)}, {"role_config_id", entry.m_infoId}});
    MainSceneNew::jumpToThisScene();
}

void showWhereToGet(const EntBagData& entry) {
    if (GameRecord::getInstance()->isRepeatPolicyRole(entry.m_infoId)) return;
    ItemReverseLinkUI* links = ItemReverseLinkUI::create();
    if (!links) return;
    const EntBagInfoViewData fragments = entry.getInfoViewData();
    links->setItemInfo(fragments.m_fragmentId, -1);
    if (fragments.m_fragmentOwned < fragments.m_fragmentNeeded) {
        links->addGachaDirect();
        links->addRandomShopDirectByItemId(fragments.m_fragmentId);
    } else {
        links->addEnthandbookDirect();
    }
    links->m_navigationCallback = [entry](const std::string& target) { followLink(entry, target); };
    showWindow(links);
}

}  // namespace

std::vector<EntBagData> ChooseAidExUI::listAids() {
    std::vector<EntBagData> entries;
    std::ptrdiff_t ownedCount = 0;
    for (const auto& [infoId, info] : ConfigDataManager::getInstance()->m_aidEntInfoMap) {
        const AidEntData* owned = findOwnedAid(infoId);
        if (!isListed(infoId, owned)) continue;
        const EntBagData entry{.m_type = ItemType::AidRole,
                               .m_instanceId = owned ? owned->m_saveInstanceId : -1,
                               .m_infoId = infoId,
                               .m_state = stateOf(infoId)};
        if (owned) {
            entries.insert(entries.begin(), entry);
            ++ownedCount;
            continue;
        }
        const EntBagInfoViewData fragments = entry.getInfoViewData();
        const bool isInReach =
            fragments.m_hasFragmentInfo && fragments.m_fragmentOwned > fragments.m_fragmentNeeded;
        entries.insert(isInReach ? entries.begin() + ownedCount : entries.end(), entry);
    }
    return entries;
}

bool ChooseAidExUI::init() {
    Node* pattern = nullptr;
    if (!initWithLayout(
            "UI/StageChoose/AidChooseLayerEx.csb",
            {bind("role-node/close-bwl", m_closeButton), bind("role-node/pattern-scrollview", pattern),
             onTap("role-node/close-bwl", [this] { close(); })}))
        return false;
    m_closeButton->setBtnLabelString(localized("Close"));
    for (int slot = 0; slot < kSlots; ++slot) {
        Node* node = ChildBinder(m_rootNode).g<Node*>("aids-node/a" + std::to_string(slot + 1) + "-node");
        m_slots.emplace_back(*node, AidSlot::lockLevelOf(slot));
        bindChildren(node, {onTap("btn", [this, slot] { onSlotTapped(slot); })});
    }
    createGrid(*pattern);
    showChoice();
    chooseTab(0);
    return true;
}

void ChooseAidExUI::registerNeedToGuideNode() {
    GuideHelper& guide = *m_parentGuideHelper;
    guide.registerNodeToGuideMap(&m_slots[0].getNode(), "guide_prefightAid1", "prefightAid1");
    guide.registerNodeToGuideMap(&m_slots[1].getNode(), "guide_prefightChar2", "prefightChar2");
    guide.registerNodeToGuideMap(&m_slots[2].getNode(), "guide_policySlot3", "policySlot3");
    guide.registerNodeToGuideMap(m_closeButton, "guide_closeAidBtn", "closeAidBtn");
    if (m_grid->getChildrenCount() > 1)
        guide.registerNodeToGuideMap(m_grid->getChildren().begin()[1], "guide_prefightAid1_2",
                                     "prefightAid1_2");
}

void ChooseAidExUI::chooseTab(int slot) {
    m_currentSlot = slot;
    for (int i = 0; i < kSlots; ++i) m_slots[i].setSelected(i == slot);
}

void ChooseAidExUI::onRoleIconClicked(int gridIndex) {
    const EntBagData* entry = findRecordAt(m_grid->m_items, gridIndex);
    if (!entry) return;
    entry->m_instanceId < 0 ? showWhereToGet(*entry) : takeAid(entry->m_instanceId);
}

void ChooseAidExUI::showUnlockPolicySlotHint(int lockLevel) {
    const int active = PolicyMgr::getInstance()->getActivedSlotCount();
    if (active >= lockLevel) return;
    ModuleUI* hint = createDummy();
    Label* need = nullptr;
    OrvantaRichLabel* progress = nullptr;
    const auto closeAnd = [hint](void (*then)()) {
        return [hint, then] {
            if (!hint->isOnTop()) return;
            hint->closeWindowAtOnce();
            if (then) then();
        };
    };
    if (!hint->initWithLayout(
            "UI/ReverseLinkRes/PolicySlotHintLayer.csb",
            {bind("Text", need), bind("tip-richlabel", progress), onTap("closeBtn", closeAnd(nullptr)),
             onTap("skipFeedBtn", closeAnd(MainTownScene::jumpToThisSceneAndShowPolicyUI))}))
        return;
    need->setString(localized("id_xyzfcdd_%d", lockLevel));
    progress->setString(localized("id_dqcs_%d_%d", active, lockLevel));
    addAfterPrevious(hint);
}

const std::vector<EntBagData>& ChooseAidExUI::getEntries() const {
    return m_grid->m_items;
}

void ChooseAidExUI::createGrid(Node& pattern) {
    m_grid = EntBagView::create();
    m_grid->setClippingEnabled(true);
    m_grid->setPosition(pattern.getPosition());
    m_grid->setContentSize(pattern.getContentSize());
    m_grid->setAnchorPoint(pattern.getAnchorPoint());
    m_grid->setScale(pattern.getScaleX(), pattern.getScaleY());
    m_grid->m_onSelect = [this] {
        onRoleIconClicked(m_grid->m_selectIndex);
        finishGuideStep();
    };
    pattern.getParent()->addChild(m_grid);
    m_grid->updateData(listAids());
}

void ChooseAidExUI::onSlotTapped(int slot) {
    finishGuideStep();
    if (m_slots[slot].isOpen()) return chooseTab(slot);
    if (GameRecord::getInstance()->getIsCompletedByGuideId("guide_completed"))
        showUnlockPolicySlotHint(m_slots[slot].getLockLevel());
}

void ChooseAidExUI::takeAid(int aidInstanceId) {
    GameRecord& record = *GameRecord::getInstance();
    for (int slot = 0; slot < kSlots; ++slot)
        if (record.getCurAidId(slot) == aidInstanceId) record.setCurAidId(-1, slot);
    record.setCurAidId(aidInstanceId, m_currentSlot);
    showChoice();
}

void ChooseAidExUI::showChoice() {
    for (int slot = 0; slot < kSlots; ++slot)
        m_slots[slot].setAid(GameRecord::getInstance()->getCurAidId(slot));
    for (int index = 0; EntBagData & entry : m_grid->m_items) {
        const State state = stateOf(entry.m_infoId);
        if (std::exchange(entry.m_state, state) != state) m_grid->refreshStatus(index);
        ++index;
    }
}

void ChooseAidExUI::close() {
    if (!isOnTop()) return;
    finishGuideStep();
    closeWindow();
    if (m_closeCallback) m_closeCallback();
}

}  // namespace Orvanta
