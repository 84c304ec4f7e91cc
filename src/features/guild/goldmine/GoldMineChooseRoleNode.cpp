/*
 * Shows the defenders of one player's mines and lets the player swap their own. refreshUI takes
 * them from GoldMineMgr into m_defenders and paints each box through showOwn or showOther,
 * depending on whose mines they are. A tap on an own box opens the picker, and its choice goes
 * through chooseRoleId to the manager before all boxes are drawn again. A row without an owned
 * character leads to the recruit window instead.
 */
#include "features/guild/goldmine/GoldMineChooseRoleNode.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/collection/EntBagData.h"
#include "features/characters/collection/EntPortrait.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/notices/RecordNotices.h"
#include "record/OwnedEntities.h"
#include "record/types/CharacterData.h"
#include "stages/prefight/StageRoleChooseListView.h"

namespace Orvanta {

namespace {

// Goes to the picker as "nothing preselected" and comes back from it when the tapped row has no
// owned character.
constexpr int kNobody = -1;

void showNobody(ItemBoxWithText& box, const char* picture) {
    EntBagIconViewData{.m_headIcon = picture}.updateToIcon(&box);
}

void placeIcon(ItemBoxWithText& box, const std::string& picture) {
    box.setIconInfo(*ConfigDataManager::getInstance()->getCellConfigInfo(picture));
}

void showOwn(ItemBoxWithText& box, int characterId) {
    // Any negative id means an empty slot.
    if (characterId < 0) return showNobody(box, "UI/Common/Morepeple.png");
    const EntBagIconViewData view = EntBagData{.m_instanceId = characterId}.getIconViewData();
    if (!view.m_owned) return;
    view.updateToIcon(&box);
    placeIcon(box, view.m_headIcon);
}

void showOther(ItemBoxWithText& box, const GoldMineDefendData& defender) {
    // An empty info_id skips the lookup; an id that the table doesn't know gives null as well.
    // Both end as the empty frame.
    const CharacterEntInfo* info =
        defender.info_id.empty()
            ? nullptr
            : ConfigDataManager::getInstance()->getCharacterEntInfoById(defender.info_id);
    if (!info) return showNobody(box, "UI/Common/UI_FrameBg6.png");
    placeIcon(box, info->visual.HeadIcon);
    box.setStarNum(defender.star_lv);
    box.setCharAdvanceLev(defender.info_id, defender.advance_lv);
}

}  // namespace

GoldMineChooseRoleNode::GoldMineChooseRoleNode() = default;
GoldMineChooseRoleNode::~GoldMineChooseRoleNode() = default;

void GoldMineChooseRoleNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    for (int slot = 0; slot < std::ssize(m_boxes); ++slot) {
        // Slots count from 0 and the layout's names from 1, so slot 2 is roleNode3. A box that the
        // layout lacks stays null, and the later loops skip it.
        ItemBoxWithText* box = m_boxes[slot] =
            ChildBinder(this).g<ItemBoxWithText*>("roleNode" + std::to_string(slot + 1));
        if (!box) continue;
        // The tag carries the slot to onRoleChooseClick, which is given only the box.
        box->setTag(slot);
        box->setStarNodeVisible(true);
        box->m_touchCallback = std::bind_front(&GoldMineChooseRoleNode::onRoleChooseClick, this);
        arrangePortraitBox(*box);
    }
    refreshUI("");
}

void GoldMineChooseRoleNode::refreshUI(const std::string& userId) {
    m_userId = userId;
    refreshUI();
}

void GoldMineChooseRoleNode::refreshUI() {
    m_defenders = GoldMineMgr::getInstance()->getDefendDatas(m_userId);
    for (int slot = 0; slot < std::ssize(m_boxes); ++slot) _refreshBoxUI(slot);
}

bool GoldMineChooseRoleNode::isSelf() const {
    return GoldMineMgr::isSelf(m_userId);
}

void GoldMineChooseRoleNode::_refreshBoxUI(int slot) {
    ItemBoxWithText* box = m_boxes[slot];
    if (!box) return;
    // The boxes are reused for other players, so the old level and check are cleared before
    // painting. A check set by setSlotIsChecked therefore lasts until the next refresh.
    box->setCharAdvanceLevSpotNum(0);
    box->setBagNodeIsChecked(false);
    isSelf() ? showOwn(*box, m_defenders[slot].ch_id) : showOther(*box, m_defenders[slot]);
}

void GoldMineChooseRoleNode::onRoleChooseClick(ItemBoxWithText* box, ItemBoxTouchEventType event) {
    // Another player's defenders can be looked at but not changed.
    if (event == ItemBoxTouchEventType::clicked && isSelf()) onRoleChooseClicked(box->getTag());
}

void GoldMineChooseRoleNode::onRoleChooseClicked(int slot) {
    const auto pick = [this, slot](int id, CharListItemNode* item) {
        if (id != kNobody) {
            audio_utils::playUISound("label");
            chooseRoleId(id, slot);
        } else if (item) {
            offerRecruit(item->m_entId);
        }
    };
    // The defender is found by its info_id, but the picker wants the m_saveInstanceId. Without an
    // owned match nobody is preselected.
    const CharacterData* current = findOwnedCharacter(m_defenders.at(slot).info_id);
    m_picker = showWindow(StageRoleChooseListView::create(StageType::GoldMine,
                                                          current ? current->m_saveInstanceId : kNobody,
                                                          RoleType::Character, pick, UITypeName::GoldMine));
}

void GoldMineChooseRoleNode::offerRecruit(const std::string& infoId) {
    CharRecruitInfoUI* window = showUnlockRoleUI(infoId);
    if (!window) return;
    window->setFromUI(UnlockFromUI::ChooseRole);
    // The callback holds its own reference to the picker, so the list still exists when the
    // recruiting ends, even if m_picker has been replaced by then.
    window->m_recruitedCallback = [picker = m_picker, infoId](int) {
        // The list is built anew, so that the recruited character counts as owned in it.
        picker->getList()->initList(StageType::GoldMine, picker->getRoleType(), UITypeName::GoldMine, kNobody,
                                    true, nullptr);
        umengadapter::logEvent("FightUnlockID", infoId);
        showVisibleBattlePointChangeEffect(true);
    };
}

void GoldMineChooseRoleNode::chooseRoleId(int characterId, int slot) {
    // The change must come first: refreshUI reads the defenders back from the manager and would
    // otherwise draw the old one.
    GoldMineMgr::getInstance()->changeDefend(slot, characterId);
    refreshUI("");
}

void GoldMineChooseRoleNode::setBoxTouchEnable(bool isEnabled) {
    for (ItemBoxWithText* box : m_boxes)
        if (box) box->setEnabled(isEnabled);
}

void GoldMineChooseRoleNode::setSlotIsChecked(int slot) {
    // A slot outside the boxes gives null and is ignored.
    ItemBoxWithText** box = findRecordAt(m_boxes, slot);
    if (box && *box) (*box)->setBagNodeIsChecked(true);
}

}  // namespace Orvanta
