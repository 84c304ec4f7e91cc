#include "features/characters/lists/ChooseRoleNode.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/collection/EntBagData.h"
#include "features/characters/collection/EntPortrait.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/DuelHp.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordNotices.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "record/types/TowerParam.h"
#include "stages/StageMode.h"
#include "stages/prefight/StageRoleChooseListView.h"

namespace Orvanta {

namespace {

constexpr int kNobody = -1;

GameRecord& record() {
    return *GameRecord::getInstance();
}

// Null outside the tower.
const TowerRoleParam* towerRoleOf(StageType stage, int slot) {
    const TowerParam* run = modeOf(stage).hasFloors ? record().getCurTowerParam() : nullptr;
    return run ? findRecordAt(run->rolePram, slot) : nullptr;
}

// In percent, where the mode remembers wounds.
std::optional<int> hpLeftOf(StageType stage, int id, int slot) {
    if (modeOf(stage).keepsWounds) return getDuelHpPercent(id);
    const TowerRoleParam* role = towerRoleOf(stage, slot);
    return role && role->curHpPercent <= 0 ? std::optional(0) : std::nullopt;
}

// Someone leads. In the other empty places stand those of the main team, unless they are chosen already.
void completeTeam(std::vector<int>& ids) {
    const auto chosen = std::ranges::find_if(ids, [](int id) { return id != kNobody; });
    if (chosen != ids.end()) std::swap(ids.front(), *chosen);
    for (int slot = 0; slot < std::ssize(ids); ++slot) {
        const int usual = record().getCurRoleId(StageType::Normal, slot);
        if (ids[slot] == kNobody && isInVector(ids, usual) < 0) ids[slot] = usual;
    }
}

UITypeName listTypeOf(StageType stage) {
    const StageMode& mode = modeOf(stage);
    if (mode.isOfChapters || mode.isCoinHunt) return UITypeName::CurrentTeam;
    return mode.keepsWounds ? UITypeName::PveDuel : UITypeName::None;
}

}  // namespace

ChooseRoleNode::ChooseRoleNode()
    : m_team([this] {
          return [this](const FormerIds& former) {
              m_roleIds = m_roleType == RoleType::Aid ? former.aids.followAll(m_roleIds)
                                                      : former.heroes.followAll(m_roleIds);
          };
      }) {}
ChooseRoleNode::~ChooseRoleNode() = default;

void ChooseRoleNode::initWithInfo(RoleType type, StageType stage, bool showsChangeButtons) {
    m_roleType = type;
    m_stageType = stage;
    m_showsChangeButtons = showsChangeButtons;
    for (int slot = 0; slot < kSlots; ++slot) bindSlot(slot);
    refreshBoxsByRecord();
}

void ChooseRoleNode::refreshBoxsByRecord() {
    showTeam(getRecordRoleIds(m_roleType, m_stageType));
}

void ChooseRoleNode::followRecord() {
    showTeam(m_roleIds);
}

void ChooseRoleNode::showTeam(std::vector<int> ids) {
    ids.resize(kSlots, kNobody);
    if (m_roleType == RoleType::Character) completeTeam(ids);
    m_roleIds.clear();
    for (int slot = 0; slot < kSlots; ++slot) {
        m_roleIds.push_back(ids[slot]);
        chooseRoleId(ids[slot], slot, false, true);
    }
}

std::vector<int> ChooseRoleNode::getRecordRoleIds(RoleType type, StageType stage) {
    if (type == RoleType::Aid) return {record().m_curAidId.begin(), record().m_curAidId.end()};
    if (type != RoleType::Character) return {};
    std::vector<int> ids;
    if (modeOf(stage).hasSharedBoss) {
        for (const auto& [position, character] : record().m_slotTeamCharMap)
            ids.push_back(character.m_saveInstanceId);
    } else if (modeOf(stage).hasFloors) {
        while (const TowerRoleParam* role = towerRoleOf(stage, static_cast<int>(ids.size())))
            ids.push_back(role->roleIdx);
    } else {
        ids = record().getCurRoleIds(stage);
    }
    return ids;
}

void ChooseRoleNode::chooseRoleId(int id, int slot, bool notifySelect, bool notify) {
    if (modeOf(m_stageType).keepsWounds && getDuelHpPercent(id) == 0) id = kNobody;
    if (m_roleType == RoleType::Aid) record().setCurAidId(id, slot);
    if (m_roleType == RoleType::Character) record().setCurRoleId(id, m_stageType, slot);
    if (id == kNobody) return setSlot(slot, kNobody);

    const int former = isInVector(m_roleIds, id);
    const int other = former >= 0 ? former : slot;
    const int* standing = findRecordAt(m_roleIds, slot);
    const int replaced = standing ? *standing : kNobody;
    setSlot(slot, id);
    if (standing && other != slot) setSlot(other, replaced == id ? kNobody : replaced);

    if (notify && m_roleChangeCallback) m_roleChangeCallback(id, slot, replaced, other);
    if (notify && notifySelect && m_slotSelectCallback) m_slotSelectCallback(id, slot);
    if (m_stageType == StageType::Normal) showVisibleBattlePointChangeEffect(true);
}

void ChooseRoleNode::onRoleChooseClick(ItemBoxWithText* box, ItemBoxTouchEventType event) {
    const int slot = box->getTag();
    const int* id = findRecordAt(m_roleIds, slot);
    if (event != ItemBoxTouchEventType::clicked) return;
    if (!m_showsChangeButtons || !id || *id < 0) return onRoleChooseClicked(slot, true);
    if (m_slotSelectCallback) m_slotSelectCallback(*id, slot);
}

void ChooseRoleNode::onRoleChooseClicked(int slot, bool notifySelect) {
    const TowerRoleParam* climber = towerRoleOf(m_stageType, slot);
    if (climber && !climber->isCanChooseRole) return showNotice(localized("id_can't_change_fighting_role"));
    const auto pick = [this, slot, notifySelect](int id, CharListItemNode* item) {
        if (id != kNobody) return onPicked(id, slot, notifySelect);
        if (item) offerRecruit(item->m_entId);
    };
    const int* current = findRecordAt(m_roleIds, slot);
    m_picker = StageRoleChooseListView::create(m_stageType, current ? *current : kNobody, m_roleType, pick,
                                               listTypeOf(m_stageType));
    if (!m_picker) return;
    m_picker->setInOutMode(m_pickerShowMode, 0.14f);
    showWindow(m_picker.get())->attachToGuideParent(m_parentGuideHelper);
    finishGuideStep();
}

void ChooseRoleNode::setBoxTouchEnable(bool isEnabled) {
    for (ItemBoxWithText* box : m_boxes)
        if (box) box->setEnabled(isEnabled);
}

void ChooseRoleNode::setSlotIsChecked(int slot) {
    ItemBoxWithText** box = findRecordAt(m_boxes, slot);
    if (box && *box) (*box)->setBagNodeIsChecked(true);
}

void ChooseRoleNode::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_boxes[1], "guide_preCharSlot2", "preCharSlot2");
}

void ChooseRoleNode::bindSlot(int slot) {
    const std::string number = std::to_string(slot + 1);
    ButtonWithLabel* change = nullptr;
    bindChildren(
        this, {Orvanta::bind("roleNode" + number, m_boxes[slot]), Orvanta::bind("changeBtn" + number, change),
               onTap("changeBtn" + number, [this, slot] { onRoleChooseClicked(slot, false); })});
    if (ItemBoxWithText* box = m_boxes[slot]) {
        box->setTag(slot);
        box->setStarNodeVisible(true);
        box->m_touchCallback = std::bind_front(&ChooseRoleNode::onRoleChooseClick, this);
        arrangePortraitBox(*box);
    }
    if (!change) return;
    change->setColorType(ButtonWithLabel::ColorType::gold);
    change->setBtnLabelString(localized("Change"));
    change->setVisible(m_showsChangeButtons);
}

void ChooseRoleNode::onPicked(int id, int slot, bool notifySelect) {
    if (hpLeftOf(m_stageType, id, slot) == 0) return showNotice(localized("id_role_die"));
    AudioManager::getInstance()->playSoundEffectOnce("label", true);
    chooseRoleId(id, slot, notifySelect, true);
}

void ChooseRoleNode::offerRecruit(const std::string& characterId) {
    CharRecruitInfoUI* window = showUnlockRoleUI(characterId);
    if (!window) return;
    window->attachToGuideParent(m_parentGuideHelper);
    window->setFromUI(UnlockFromUI::ChooseRole);
    window->m_recruitedCallback = [picker = m_picker, stage = m_stageType, characterId](int) {
        picker->getList()->initList(stage, picker->getRoleType(), UITypeName::None, kNobody, true, nullptr);
        umengadapter::logEvent("FightUnlockID", characterId);
        showVisibleBattlePointChangeEffect(true);
    };
}

void ChooseRoleNode::setSlot(int slot, int id) {
    int* stored = findRecordAt(m_roleIds, slot);
    if (!stored) return;
    *stored = id;
    _refreshBoxUI(id, slot);
}

void ChooseRoleNode::_refreshBoxUI(int id, int slot) {
    ItemBoxWithText* box = m_boxes[slot];
    if (!box) return;
    box->setCharAdvanceLevSpotNum(0);
    box->setBagNodeIsChecked(false);
    setNodeGray(box, false);
    if (Node* hp = box->getChildByName("hpNode")) hp->setVisible(false);

    const ItemType type = m_roleType == RoleType::Aid ? ItemType::AidRole : ItemType::PlayRole;
    const EntBagIconViewData view = EntBagData{.m_type = type, .m_instanceId = id}.getIconViewData();
    if (!view.m_owned || m_roleType == RoleType::Policy)
        return EntBagIconViewData{.m_headIcon = "UI/Common/Morepeple.png"}.updateToIcon(box);
    view.updateToIcon(box);
    if (view.m_charInfo)
        box->setIconInfo(*ConfigDataManager::getInstance()->getCellConfigInfo(view.m_headIcon));
    if (const std::optional<int> hp = hpLeftOf(m_stageType, id, slot))
        box->showHpInfo(static_cast<float>(*hp));
}

}  // namespace Orvanta
