/*
 * Lets the player choose who goes on a guild task. The candidates fill a grid and the chosen ones
 * fill up to three slots; m_chosen links the two, and updateSlots and refreshCharList draw from
 * it. A tap in the grid adds an id, a tap on a slot takes it out, and the go button sends the ids
 * once their number matches the task's need. Changes in the player's record and fresh task lists
 * can come while the window is open, so choices are pruned and the window closes if its task is
 * gone.
 */
#include "features/guild/tabs/GuildHangupChooseRoleUI.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/render/Sprite.h"
#include "features/characters/WhereToGet.h"
#include "features/characters/collection/EntBagView.h"
#include "features/characters/collection/showEntHandbook.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"
#include "features/items/ItemReverseLinkUI.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordViews.h"
#include "record/OwnedEntities.h"
#include "server/transport/AskedUnseen.h"

namespace Orvanta {

namespace {

const FollowsRecord<GuildHangupChooseRoleUI> kFollows(&GuildHangupChooseRoleUI::followRecord);

// The id's prefix decides the kind: one starting with "Aid" is an AidRole, one starting with
// "Policy" is a PolicyRole, and the rest are looked up as PlayRole.
EntBagData findEntity(const std::string& id) {
    if (id.starts_with("Aid")) return EntBagData::find(ItemType::AidRole, id);
    return EntBagData::find(id.starts_with("Policy") ? ItemType::PolicyRole : ItemType::PlayRole, id);
}

bool isBusy(const std::string& id) {
    // Status 0 marks a task still on offer, so its people aren't counted as away. isInVector gives
    // a position, with a negative one for an absent id.
    return std::ranges::any_of(GuildMgr::getInstance()->m_hangupTasks, [&](const HangupTaskData& task) {
        return task.status != 0 && isInVector(task.ent, id) >= 0;
    });
}

// Those that the player has, then those that can be recruited, then the rest.
std::vector<EntBagData> listCandidates(const std::vector<std::string>& ids) {
    std::vector<EntBagData> entries;
    int owned = 0;
    // The set drops repeated ids and sorts them, so the result doesn't depend on the order in the
    // task's config.
    for (const std::string& id : std::set(ids.begin(), ids.end())) {
        if (id.empty()) continue;
        EntBagData entry = findEntity(id);
        entry.m_state = EntBagData::State::Available;
        if (entry.m_instanceId >= 0) {
            if (isBusy(id)) entry.m_state = EntBagData::State::Working;
            // Owned entries go to the front, and the count in owned marks where the recruitable
            // ones begin. With A and C owned and B recruitable, the list grows as A, then A B,
            // then C A B.
            entries.insert(entries.begin(), entry);
            ++owned;
            continue;
        }
        const EntBagInfoViewData info = entry.getInfoViewData();
        const bool isRecruitable = info.m_hasFragmentInfo && info.m_fragmentOwned > info.m_fragmentNeeded;
        entries.insert(isRecruitable ? entries.begin() + owned : entries.end(), entry);
    }
    return entries;
}

void showWhereToGet(const EntBagData& entry) {
    // Kind and id are copied, since the callback may run long after the entry behind the reference
    // is gone. The handbook target is handled here; other targets leave through leaveAndReturnTo.
    const auto follow = [kind = entry.m_type, id = entry.m_infoId](const std::string& target) {
        if (target == "nav:enthandbook_ui") return GuildHangupChooseRoleUI::openEntHandbookUI(kind, id);
        leaveAndReturnTo("GuildScene")(target);
    };
    const EntBagInfoViewData info = entry.getInfoViewData();
    const std::string fragmentId = getFragmentIdOf(entry.m_infoId);
    // With 30 fragments needed and 12 owned, the window asks for the missing 18. With nothing
    // missing, the other window is opened for the fragment without a number to reach.
    if (const int missing = clampedDifference(info.m_fragmentNeeded, info.m_fragmentOwned); missing > 0) {
        showWindow(createWhereToGet({fragmentId, missing}, nullptr, follow));
    } else if (ItemReverseLinkUI* window = ItemReverseLinkUI::create()) {
        window->setItemInfo(fragmentId, -1);
        window->addEnthandbookDirect();
        window->m_navigationCallback = follow;
        showWindow(window);
    }
}

}  // namespace

bool GuildHangupChooseRoleUI::initWithTaskIndex(int taskIndex) {
    const HangupTaskData* task = findRecordAt(GuildMgr::getInstance()->m_hangupTasks, taskIndex);
    if (!task) return false;
    m_taskIndex = taskIndex;
    // A copy, so the window keeps its own task when GuildMgr's list is replaced.
    // OBS_OnGetHangupTasks compares its id with the new list.
    m_task = task->config;
    const std::string title = localized(m_task.title);
    const bool isBuilt =
        initWithLayout("UI/GuildUI/ChivalrousLayer.csb",
                       {
                           showText("choose-node/name-label", title),
                           showText("choose-node/desc-richlabel", localized(m_task.desc)),
                           showText("choose-node/take-richlabel",
                                    localized("send %d people to %s", m_task.need_count, title)),
                           labelledButton("choose-node/go-bwl", "Go", ButtonWithLabel::ColorType::gold,
                                          [this] { onGoBtnClicked(); }),
                           labelledButton("role-node/close-bwl", "Close", ButtonWithLabel::ColorType::blue,
                                          [this] { closeIfOnTop(); }),
                       });
    // The order matters from here: refreshCharList needs the grid, and centerSlots needs the boxes
    // that bindSlots finds.
    if (!isBuilt || !addGrid()) return false;
    bindSlots();
    centerSlots();
    refreshCharList();
    return true;
}

void GuildHangupChooseRoleUI::followRecord() {
    // Someone the player no longer has can't stay chosen. This goes first, because both redraws
    // below read m_chosen.
    std::erase_if(m_chosen, [](const std::string& id) { return findEntity(id).m_instanceId < 0; });
    refreshCharList();
    updateSlots();
    // A named object, so that it lives until the end of the method and spans the request below.
    const AskedUnseen nobodyWaits;
    GuildMgr::getInstance()->getHangupTasks();
}

void GuildHangupChooseRoleUI::OBS_OnGetHangupTasks(bool isOk, Text) {
    if (!isOk) return;
    const HangupTaskData* task = findRecordAt(GuildMgr::getInstance()->m_hangupTasks, m_taskIndex);
    // Closes when the place is empty, the task has been taken, or another task stands there. A
    // failed request returns earlier and leaves the window open.
    if (!task || task->status != 0 || task->config.id != m_task.id) closeWindowAtOnce();
}

bool GuildHangupChooseRoleUI::addGrid() {
    // The layout's scroll view serves as a placeholder: the grid takes over its parent, position,
    // size, anchor and scale. Without it init fails.
    Node* place = ChildBinder(m_rootNode).g<Node*>("role-node/pattern-scrollview");
    if (!place) return false;
    m_grid = EntBagView::create();
    m_grid->setClippingEnabled(true);
    m_grid->setPosition(place->getPosition());
    m_grid->setContentSize(place->getContentSize());
    m_grid->setAnchorPoint(place->getAnchorPoint());
    m_grid->setScale(place->getScaleX(), place->getScaleY());
    // Keeps the order that listCandidates has made.
    m_grid->m_sortOnUpdate = false;
    m_grid->m_registerNotices = false;
    m_grid->m_onSelect = [this] { onRoleIconClicked(m_grid->m_selectIndex); };
    place->getParent()->addChild(m_grid);
    return true;
}

void GuildHangupChooseRoleUI::bindSlots() {
    for (int slot = 0; slot < kSlots; ++slot) {
        ItemBoxWithText* box = m_boxes[slot] =
            ChildBinder(m_rootNode)
                .g<ItemBoxWithText*>(createStringFromFormat("choose-node/%d-node/ib", slot + 1));
        if (!box) continue;
        // Slots beyond the task's need are hidden by their parent node: a need of 2 leaves slots 0
        // and 1. Child names count from 1, so slot 0 is "1-node".
        box->getParent()->setVisible(slot < m_task.need_count);
        box->getIcon()->setVisible(false);
        box->getIcon()->setLocalZOrder(100);
        box->getBg()->setVisible(false);
        box->setStarNodeVisible(false);
        box->setFrameWithFile("UI/Common/Deploy_Role1.png");
        box->m_touchCallback = [this, slot](ItemBoxWithText*, ItemBoxTouchEventType event) {
            if (event != ItemBoxTouchEventType::clicked) return;
            audio_utils::playUISound("click");
            onSlotBtnClicked(slot);
        };
    }
}

void GuildHangupChooseRoleUI::centerSlots() {
    if (!m_boxes[0] || !m_boxes[1]) return;
    Node& first = *m_boxes[0]->getParent();
    Node& second = *m_boxes[1]->getParent();
    if (m_task.need_count == 1) first.setPosition(second.getPosition());
    if (m_task.need_count != 2) return;
    // Worked out before either slot moves. Slots at 100 and 200 shift by 50 to 150 and 250, which
    // centres the pair on the old middle of a row of three with even gaps.
    const float shift = (second.getPositionX() - first.getPositionX()) / 2;
    for (Node* slot : {&first, &second}) slot->setPositionX(slot->getPositionX() + shift);
}

bool GuildHangupChooseRoleUI::isChosen(const std::string& entityId) const {
    return isInVector(m_chosen, entityId) >= 0;
}

void GuildHangupChooseRoleUI::refreshCharList() {
    std::vector<EntBagData> entries = listCandidates(m_task.need_set);
    // In this copy a chosen entry is marked as not owned, so the grid draws it as used up. The
    // player's record isn't touched.
    for (EntBagData& entry : entries)
        if (isChosen(entry.m_infoId)) entry.m_instanceId = -1;
    m_grid->updateData(std::move(entries));
}

void GuildHangupChooseRoleUI::onRoleIconClicked(int position) {
    const EntBagData* entry = findRecordAt(m_grid->m_items, position);
    // isChosen has to be asked before the instance id is, since refreshCharList gives chosen
    // entries a negative one, and a tap on them would otherwise open the window for getting
    // fragments.
    if (!entry || isFull() || entry->m_state == EntBagData::State::Working || isChosen(entry->m_infoId))
        return;
    if (entry->m_instanceId < 0) return showWhereToGet(*entry);
    // The entry points into the grid's own items, so its id is copied out before the grid is told
    // to lock it.
    m_chosen.push_back(entry->m_infoId);
    m_grid->onItemLocked(position, false, false);
    updateSlots();
}

void GuildHangupChooseRoleUI::onSlotBtnClicked(int slot) {
    const std::string* id = findRecordAt(m_chosen, slot);
    if (!id) return;
    // The id points into m_chosen and must be used before the erase. Later choices then move down:
    // A B C without slot 0 becomes B C, and updateSlots redraws all the boxes.
    m_grid->onItemUnlocked(m_grid->indexOf(*id), EntBagView::Relayout::now);
    m_chosen.erase(m_chosen.begin() + slot);
    updateSlots();
}

void GuildHangupChooseRoleUI::updateSlots() {
    for (int slot = 0; ItemBoxWithText * box : m_boxes) {
        // The slot number advances before the null check, so a missing box doesn't shift the
        // choices of those after it.
        const std::string* id = findRecordAt(m_chosen, slot++);
        if (!box) continue;
        box->getIcon()->setVisible(id);
        if (id) box->setIconWithFile(avatar2AvatarSmall(findEntity(*id).getIconViewData().m_headIcon));
    }
}

void GuildHangupChooseRoleUI::onGoBtnClicked() {
    // The number must match exactly; with too few chosen the button does nothing.
    if (std::ssize(m_chosen) != m_task.need_count || !isOnTop()) return;
    for (const std::string& id : m_chosen) logGuildDoHangupClick(m_task.id, id);
    closeWindow();
    audio_utils::playUISound(SoundID::SD_GANG_TAKE_TASK);
    GuildMgr::getInstance()->takeHangupTask(m_taskIndex, m_chosen);
}

void GuildHangupChooseRoleUI::openEntHandbookUI(ItemType kind, const std::string& entityId) {
    showEntHandbook(static_cast<int>(kind), entityId, nullptr);
}

}  // namespace Orvanta
