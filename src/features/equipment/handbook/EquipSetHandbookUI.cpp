/*
 * Runs the window in which a job tab lists the sets for that job and a chosen set shows its four
 * pieces and dresses the figure. A tab leads to refreshJobData, which lists the sets, restarts the
 * row and fills it in part, while update adds the rest. A tap on a set goes through choose to
 * refreshEquipSetData, which hands the pieces to their boxes and the whole set to the model. The
 * row, the clicks and the remembered choices all count by index into m_sortedSets, so the row must
 * be rebuilt whenever that list changes.
 */
#include "features/equipment/handbook/EquipSetHandbookUI.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/getRarityColor.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/ui/CheckBox.h"
#include "features/characters/WhereToGet.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/forge/EquipCreateLayer.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr char kLayout[] = "UI/TeamUI/EquipSetHandbookLayer.csb";
// So many boxes are made within refreshJobData; the others come one in each frame from update.
constexpr int kSetsAtOnce = 5;

// The stamp is made when a box first lacks its piece. After that it is found by name and only
// shown or hidden.
void showStamp(ItemBoxWithText& box, bool isMissing) {
    constexpr char kName[] = "__whd_stamp";
    Node* stamp = box.getChildByName(kName);
    if (!stamp && isMissing && (stamp = Sprite::create("UI/TeamUI/Weihuode.png")))
        box.addChild(stamp, 99999, kName);
    if (!stamp) return;
    stamp->setVisible(isMissing);
    // showPiece has just greyed the box; the stamp on it is to keep its colours.
    setNodeGray(stamp, false);
}

// The first match in the map's order, or -1 when the player has nobody of this job.
int findOwnedCharacterOf(JobType job) {
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        const CharacterEntInfo* info =
            ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
        if (info && info->CharacterType == job) return instanceId;
    }
    return -1;
}

// For a link other than the random shop, the top window is closed and the forge is given a
// character of the job before leaving. That character is -1 if the player has none.
void followLink(const std::string& target, JobType job) {
    if (target != kRandomShopLink) {
        ModuleUI::popWindowAtOnce();
        EquipCreateLayer::getInstance()->setNavToCharInst(findOwnedCharacterOf(job));
    }
    leaveAndReturnTo("EquipSetHandbookUI")(target);
}

}  // namespace

void EquipSetHandbookUI::refreshJobData(JobType job) {
    // Must come first, as selectedIndex() looks up the choice of the current job.
    m_curJob = job;
    m_sortedSets = listHandbookSets(job);
    m_list.restart(static_cast<int>(m_sortedSets.size()));
    m_nextAddIndex = 0;
    for (int i = 0; i < kSetsAtOnce; ++i) addOneEquipSet();
    scheduleUpdate();
    // The figure has to be there before refreshEquipSetData, which dresses it.
    m_model.showJob(job);
    const SetInfo* chosen = findRecordAt(m_sortedSets, selectedIndex());
    // The choice is shown at once, even if its box is still to come. With index 7, boxes 0 to 4
    // are made here and box 7 comes in the third update, where it gets its check.
    if (chosen) return refreshEquipSetData(chosen->m_equipSet->Id);
    m_nameLabel->setString(localized("id_equip_sets_none"));
    m_nameLabel->setColor({});
    for (ItemBoxWithText* box : m_pieceBoxes) showPiece(*box, {});
}

bool EquipSetHandbookUI::addOneEquipSet() {
    const int index = m_nextAddIndex;
    const SetInfo* set = findRecordAt(m_sortedSets, index);
    // Past the last set, or when no box can be made, the index stays and false ends the filling.
    ItemBoxWithText* box = set ? m_list.append(*set) : nullptr;
    if (!box) return false;
    if (index == selectedIndex()) box->setBagNodeIsChecked(true);
    // Boxes are used again for other jobs, so the click is bound anew to the index the box stands
    // for now.
    onBoxClick(*box, [this, box, index] {
        box->setBagNodeIsChecked(true);
        choose(index);
    });
    ++m_nextAddIndex;
    return true;
}

// Looks only among the sets of the current job; an unknown id changes nothing.
void EquipSetHandbookUI::refreshEquipSetData(const std::string& setId) {
    const auto set = std::ranges::find_if(
        m_sortedSets, [&setId](const SetInfo& one) { return one.m_equipSet->Id == setId; });
    if (set == m_sortedSets.end()) return;
    m_nameLabel->setString(localized(set->m_equipSet->Title));
    m_nameLabel->setColor(getRarityColor(set->m_equipSet->Rarity));
    for (std::size_t slot = 0; slot < m_pieceBoxes.size(); ++slot)
        showPiece(*m_pieceBoxes[slot], set->m_pieces[slot]);
    m_model.wear(*set);
}

void EquipSetHandbookUI::preparePreload() {
    scanLayouts({kLayout, "UI/Common/ItemBoxForDM.csb"});
}

void EquipSetHandbookUI::update(float) {
    if (!addOneEquipSet()) unscheduleUpdate();
}

bool EquipSetHandbookUI::initImp() {
    if (!initWithLayout(kLayout,
                        {bind("name-label", m_nameLabel), onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    const ChildBinder children(m_rootNode);
    // Names in the layout count from 1, slots and jobs from 0: slot 0 is "bot-1-ib", job 0 is
    // "1-checkbox".
    for (std::size_t slot = 0; slot < m_pieceBoxes.size(); ++slot)
        children(&m_pieceBoxes[slot], "bot-" + std::to_string(slot + 1) + "-ib");
    for (int job = 0; job < kJobCount; ++job)
        m_jobTabs.add(children.g<CheckBox*>("head-btns-node/" + std::to_string(job + 1) + "-checkbox"),
                      [this, job] { refreshJobData(static_cast<JobType>(job)); });
    // Both must be bound before the refreshJobData below, which uses them at once.
    m_list.bind(m_rootNode);
    m_model.bind(m_rootNode);

    m_jobTabs.check(static_cast<int>(JobType::Assa));
    refreshJobData(JobType::Assa);
    return true;
}

void EquipSetHandbookUI::choose(int index) {
    audio_utils::playUISound("equipset_hb_chdequip");
    audio_utils::playUISound(SoundID::SD_EB_EQUIP_EQUIP);
    // Kept for this job alone, so its tab comes back to the same set.
    selectedIndex() = index;
    refreshEquipSetData(m_sortedSets[index].m_equipSet->Id);
}

void EquipSetHandbookUI::showPiece(ItemBoxWithText& box, const HandbookPiece& piece) {
    const EquipBaseDataInfo* kind = piece.m_baseInfo;
    // A slot for which the set has no piece isn't missing: it gets the empty frame, neither grey
    // nor stamped.
    const bool isMissing = kind && piece.m_owned < 0;
    box.getIcon()->setVisible(kind);
    if (kind) {
        showItemLook(box, *kind->itemData);
    } else {
        clearBox(box);
        box.setFrameWithFile(kEmptyFrame);
    }
    setNodeGray(&box, isMissing);
    showStamp(box, isMissing);
    // The piece is captured as a copy, since it can be a temporary or lie in m_sortedSets, which
    // the next job replaces.
    onBoxClick(box, [this, &box, piece] {
        if (!piece.m_baseInfo || !isOnTop()) return;
        if (piece.m_owned < 0) return showWhereToGet(box, *piece.m_baseInfo);
        EquipInfoTooltipUI::showTip(box.convertToWorldSpace({0, 0}), piece.m_owned, "");
    });
}

// Or what it is, when no link leads to it.
void EquipSetHandbookUI::showWhereToGet(const ItemBoxWithText& box, const EquipBaseDataInfo& kind) {
    // The job is captured as it is now, for when a link is followed later.
    ItemReverseLinkUI* links =
        createWhereToGet({.itemId = kind.id, .count = 1, .offersGacha = false}, m_parentGuideHelper,
                         [job = m_curJob](const std::string& target) { followLink(target, job); });
    if (!links) return;
    // The forge link has to be added before hasLinks is asked, as it may be the only one.
    links->addForgeDirect(getForgeTarget(kind.ApartName));
    if (!links->hasLinks()) return EquipInfoTooltipUI::showTip(box.convertToWorldSpace({0, 0}), -1, kind.id);
    showWindow(links);
    logEnterEquipbookReversePage(kind.id);
}

}  // namespace Orvanta
