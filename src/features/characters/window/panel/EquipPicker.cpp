/*
 * Fills the one shared bag window with the pieces for a slot, and turns a tap in it into a
 * callback or a message. offer() notes the character and the slot, refreshes the pack data and
 * fills the list; when the bag isn't open yet, it also hooks up the callbacks and puts the bag on
 * screen. A later tap reaches choose(), which works with the character and slot noted last. The
 * owner has to set its callbacks before the first offer(), for two of them are handed to the bag
 * there.
 */
#include "features/characters/window/panel/EquipPicker.h"

#include "app/Navigation.h"
#include "app/start/BuildSwitches.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/PopupZOrder.h"
#include "engine/ui/ListView.h"
#include "features/characters/window/panel/WornPieces.h"
#include "features/equipment/EquipLookups.h"
#include "features/items/pack/PackLayer.h"
#include "player/items/ItemBoxWithText.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "town/notices/NoticeManager.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {
namespace {

// In a kind's list of jobs this means that everyone may wear it. It is also the job of a character
// that can't be found, to whom only pieces with this entry are then offered.
constexpr int kEveryJob = -1;

const CharacterEntInfo* findKindOfCharacter(int instanceId) {
    const CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, instanceId);
    return character ? ConfigDataManager::getInstance()->getCharacterEntInfoById(character->m_infoId)
                     : nullptr;
}

int jobOf(int charInstanceId) {
    const CharacterEntInfo* kind = findKindOfCharacter(charInstanceId);
    return kind ? static_cast<int>(kind->CharacterType) : kEveryJob;
}

// A piece without a kind in the config fits nobody. isInVector answers below 0 for a miss, so 0 is
// a hit.
bool fitsJob(const EquipData& piece, int job) {
    const EquipBaseDataInfo* kind = findEquipKindOf(&piece);
    return kind &&
           (isInVector(kind->CharacterType, job) >= 0 || isInVector(kind->CharacterType, kEveryJob) >= 0);
}

void tellWearer(int wearerId) {
    if (const CharacterEntInfo* wearer = findKindOfCharacter(wearerId))
        showNotice(localized("Equip by %s", localized(wearer->visual.Title)));
}

}  // namespace

void EquipPicker::offer(const CharacterData& character, int slot) {
    m_charInstanceId = character.m_saveInstanceId;
    m_slot = slot;
    PackDataMangaer::getInstance()->refreshEquipDataExceptEquiped(m_charInstanceId);
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Equip, UITypeName::None);

    PackLayer& bag = *PackLayer::getInstance();
    // Asked before the bag is added below, after which the answer would be yes even for a first
    // opening. A refill keeps the callbacks of that opening: they read m_slot and m_charInstanceId
    // when they run, and so follow the new slot.
    const bool isRefilled = isOpen();
    if (!isRefilled) {
        bag.getPackItem()->setBtnsVisible(false);
        bag.setIsPackRight(false);
        listenToBag();
    }
    // Set ahead of the fill, so that this very fill can already call it.
    if (showEquipForgeReverseLink()) bag.getItemScrollView()->m_filledCallback = [this] { offerForge(); };
    // Slot name and job in one key: job 2 ends it in "_2", an unknown character in "_-1".
    const std::string filter =
        createStringFromFormat("%s_%d", EQUIP_SUB_TYPE_STR[slot], jobOf(m_charInstanceId));
    bag.setPackItemsWithPackListByType(ItemType::Equip, filter, PackDataSortType::None, true);
    if (isRefilled) return;
    ModuleUI::addWithoutMask(&bag);
    bag.attachToGuideParent(m_guide.m_parentGuideHelper);
    m_guide.finishGuideStep();
}

void EquipPicker::refreshWornMarks() const {
    if (isOpen()) PackLayer::getInstance()->getItemScrollView()->setAllPackItemsUnequiped();
}

// A bag with another window above it still counts as open, for it is sought in the whole stack;
// isOnTop() is the stricter question.
bool EquipPicker::isOpen() {
    const auto& windows = ModuleUI::s_waitingStack;
    return std::ranges::find(windows, PackLayer::getInstance()) != windows.end();
}

bool EquipPicker::isOnTop() {
    return PackLayer::getInstance()->isOnTop();
}

// The bag forgets all of these when its visit ends.
void EquipPicker::listenToBag() {
    PackLayer& bag = *PackLayer::getInstance();
    ItemScrollView& list = *bag.getItemScrollView();
    // Choosing a row only moves the guide on. It takes a click on the box to pick the piece.
    list.m_clickCallback = [this](PackListItemNode*, ItemBoxWithText* box, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::rowChosen) m_guide.finishGuideStep();
        if (event == ItemBoxTouchEventType::clicked) choose(box->m_cellData.equipInstanceId);
    };
    list.m_rowCreatedCallback = [this](PackListItemNode* row, const CellItemDataInfo& cell) {
        if (const EquipData* piece =
                GameRecord::getInstance()->getEquipDataByInstanceId(cell.equipInstanceId))
            NoticeManager::getInstance()->registerEquipNode(m_charInstanceId, piece, row, {0, 0.5f});
    };
    bag.m_closeCallback = m_closedCallback;
    bag.m_onTopCallback = m_onTopCallback;
}

void EquipPicker::offerForge() {
    // Indexed by slot, so the order must be that of the slots: slot 2 leads to "forge_weapon_ui".
    static constexpr const char* kForges[kEquipSlotCount] = {"forge_helment_ui", "forge_clothes_ui",
                                                             "forge_weapon_ui", "forge_jewelry_ui"};
    Widget* link = createReverseForgeListItem([this](Ref*) {
        const char* forge = kForges[m_slot];
        // The character window has to close first; when it can't, the player stays where they are.
        if (m_leaveCallback()) navigationFromMainTo(forge, "EquipLayer");
    });
    if (link) PackLayer::getInstance()->getItemScrollView()->getListView()->pushBackCustomItem(link);
}

void EquipPicker::choose(int equipInstanceId) {
    const EquipData* piece = GameRecord::getInstance()->getEquipDataByInstanceId(equipInstanceId);
    if (!piece) return;
    // From here on the piece counts as seen, even if it is refused below.
    setInnerLogicGuideStatus("guide_out_2");
    NoticeManager::getInstance()->hadShowEquip(m_charInstanceId, piece);
    // The piece's own mark comes first, and the lookup is asked only when that names nobody: a
    // mark of -1 and a lookup of 7 give wearer 7.
    const int wearer = piece->m_equipCharInstanceId >= 0 ? piece->m_equipCharInstanceId
                                                         : getEquipEquipedCharInstance(equipInstanceId);
    // A worn piece is never taken from its wearer here. On another character it brings a notice,
    // on this one nothing, and in both cases the guide moves on.
    if (wearer >= 0) {
        if (wearer != m_charInstanceId) tellWearer(wearer);
        m_guide.finishGuideStep();
    } else if (fitsJob(*piece, jobOf(m_charInstanceId))) {
        m_chosenCallback(m_slot, *piece);
    } else {
        showWindow(AlertViewUI::create({.text = localized("You current jobType can not use it")}),
                   kPopupZOrder);
    }
}

}  // namespace Orvanta
