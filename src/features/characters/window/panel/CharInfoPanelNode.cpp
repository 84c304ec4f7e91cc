#include "features/characters/window/panel/CharInfoPanelNode.h"

#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/belongsToSet.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/getRarityColor.h"
#include "core/widgets/StarInfoNode.h"
#include "engine/render/Sprite.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/window/CharInfoLayer.h"
#include "features/equipment/EquipLookups.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr int kNoSlot = -1;
constexpr long kSlotLock = 800;
// What the figure takes a whole new outfit for.
constexpr int kOutfitRarity = 75;

// Empty for the later jobs, which have none.
std::string tagOf(JobType job) {
    static const std::vector<std::string> kTags{"Sword", "ASSA", "MASTER", "FIST", "HERCULES", "GIRL"};
    const std::string* tag = findRecordAt(kTags, static_cast<int>(job));
    return tag ? "UI/CharUI/Tag_" + *tag + ".png" : "";
}

void showPiece(ItemBoxWithText& box, const EquipData* piece) {
    EquipBaseDataInfo* kind = findEquipKindOf(piece);
    const ItemDataInfo* item = kind ? kind->itemData : nullptr;
    if (item) {
        box.setData({ConfigDataManager::getInstance()->getCellConfigInfo(item->SrcName),
                     piece->m_saveInstanceId, 1, kind});
        box.setColorLevelByRarity(piece->m_rarity >= 1 ? piece->m_rarity : item->Rarity);
    } else {
        box.setData({});
        box.setIconWithFile("");
        box.setItemName("");
        box.setColorLevelByRarity(0);
    }
    box.setIsEquiped(false);
    box.setIsTZ(belongsToSet(kind));
}

}  // namespace

void CharInfoPanelNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    const ChildBinder children(this);
    children(&m_nameLabel, "name-richlabel")(&m_powerLabel, "power-richlabel")(&m_jobTag, "job-sprite");
    for (int slot = 0; slot < kEquipSlotCount; ++slot) {
        children(&m_slots[slot], "EquipItem" + std::to_string(slot + 1));
        m_slots[slot]->setSwallowTouches(true);
        m_slots[slot]->m_touchCallback = [this, slot](ItemBoxWithText* box, ItemBoxTouchEventType event) {
            onEquipSlotClicked(slot, box, event);
        };
    }
    m_figure.emplace(*children.g<Node*>("charAniNode"));
    m_stars = StarInfoNode::create(3);
    m_stars->setScale(0.6f);
    children.g<Node*>("starNode")->addChild(m_stars);

    m_picker.m_chosenCallback = [this](int slot, const EquipData& piece) { wear(slot, piece); };
    m_picker.m_leaveCallback = [this] { return _exitUIWithCloseBtn(); };
    m_picker.m_closedCallback = [this] { onPickerClosed(); };
    // On any other window they would cover its buttons.
    m_picker.m_onTopCallback = [this](bool isOnTop) { liftOutsideDramas(isOnTop); };
}

void CharInfoPanelNode::onEnter() {
    Node::onEnter();
    GlobalObservableCenter::getInstance()->AddObserver(this);
}

// Other windows change the character while this one is away.
void CharInfoPanelNode::onExit() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
    checkSlot(kNoSlot);
    forgetChar();
    Node::onExit();
}

void CharInfoPanelNode::registerNeedToGuideNode() {
    if (!m_parentGuideHelper) return;
    m_parentGuideHelper->registerNodeToGuideMap(m_slots[1], "guide_charUIEquipSlot1", "charUIEquipSlot1");
    m_parentGuideHelper->registerNodeToGuideMap(m_slots[2], "guide_charUIEquipSlot2", "charUIEquipSlot2");
}

CharacterData* CharInfoPanelNode::findCharacter() const {
    return findRecord(GameRecord::getInstance()->m_characterDataMap, m_charInstanceId);
}

void CharInfoPanelNode::refreshChar(const CharacterData& character) {
    if (std::exchange(m_charInstanceId, character.m_saveInstanceId) == character.m_saveInstanceId) return;
    m_figure->show(character);
    if (const CharacterEntInfo* kind =
            ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId)) {
        m_jobTag->setPicture(tagOf(kind->CharacterType));
        m_nameLabel->setString(localized(kind->visual.Title));
    }
    refreshStar();
    refreshPower();
    refreshEquip();
    refreshNameColor();
    m_setChecker.resetRole(m_charInstanceId);
}

void CharInfoPanelNode::refreshStar() {
    if (const CharacterData* character = findCharacter()) m_stars->setStarLevel(character->m_saveStarLevel);
}

void CharInfoPanelNode::refreshPower() {
    if (const CharacterData* character = findCharacter())
        m_powerLabel->setString(std::to_string(character->getVisualBattlePoint()));
}

void CharInfoPanelNode::refreshNameColor() {
    const CharacterData* character = findCharacter();
    if (!character) return;
    m_nameLabel->setDefaultFontColor(
        getRarityColor(CharAdvanceRarityMgr::getInstance()->getCurAdvanceLvCfg(*character)->rarity));
    m_nameLabel->refresh();
}

void CharInfoPanelNode::refreshEquip() {
    const CharacterData* character = findCharacter();
    if (!character) return;
    for (int slot = 0; slot < kEquipSlotCount; ++slot) setCurEquip(*character, slot);
    m_figure->dress(*character);
}

void CharInfoPanelNode::setCurEquip(const CharacterData& character, int slot) {
    EquipData* piece = findWornPiece(character, slot);
    if (piece) piece->m_equipCharInstanceId = m_charInstanceId;
    ItemBoxWithText& box = *m_slots[slot];
    showPiece(box, piece);
    box.setTZActive(hasSetPartner(character, slot, SetPartner::otherKind));
    NoticeManager::getInstance()->registerNode(
        NoticeManager::getCharUIPartBtnKey(m_charInstanceId, EQUIP_SUB_TYPE_STR[slot]), &box, {2.25f, 2.25f});
}

void CharInfoPanelNode::checkSlot(int slot) {
    for (int other = 0; other < kEquipSlotCount; ++other) m_slots[other]->setIsChecked(other == slot);
}

void CharInfoPanelNode::onEquipSlotClicked(int slot, ItemBoxWithText*, ItemBoxTouchEventType event) {
    const CharacterData* character = findCharacter();
    // A finger may let go of it after another window has opened.
    const bool isInFront = m_window->isOnTop() || EquipPicker::isOnTop();
    if (event != ItemBoxTouchEventType::clicked || !isInFront || !character || !s_slotLock.Lock(kSlotLock))
        return;
    checkSlot(slot);
    NoticeManager::getInstance()->hadShowEquip();
    liftOutsideDramas(true);
    m_picker.offer(*character, slot);
}

void CharInfoPanelNode::wear(int slot, const EquipData& piece) {
    CharacterData* character = findCharacter();
    if (!character || !putOn(*character, slot, piece.m_saveInstanceId, "Page_equipChange")) return;
    finishGuideStep();
    showNewOutfit(hasSetPartner(*character, slot, SetPartner::anyPiece), piece.m_rarity);
}

void CharInfoPanelNode::autoChangeEquip() {
    CharacterData* character = findCharacter();
    if (!character) return;
    const auto best = NoticeManager::calcNewMaxPower4Equip(*character);
    if (best == decltype(best){}) return _showChageEquipEffect(false, kOutfitRarity);
    for (int slot = 0; slot < kEquipSlotCount; ++slot)
        if (best[slot]) putOn(*character, slot, best[slot]->m_saveInstanceId, "Page_equipChange_auto");
    bool hasSet = false;
    for (int slot = 0; slot < kEquipSlotCount; ++slot)
        hasSet |= hasSetPartner(*character, slot, SetPartner::anyPiece);
    NoticeManager::getInstance()->hadShowEquip();
    showNewOutfit(hasSet, kOutfitRarity);
}

void CharInfoPanelNode::showNewOutfit(bool isSetCompleted, int rarity) {
    audio_utils::playUISound("clothesChange");
    refreshEquip();
    refreshPower();
    m_picker.refreshWornMarks();
    _showChageEquipEffect(isSetCompleted, rarity);
    m_setChecker.onChangeEquip(true);
    showVisibleBattlePointChangeEffect(true);
    upload();
}

void CharInfoPanelNode::_showChageEquipEffect(bool isSetCompleted, int rarity) {
    if (const CharacterData* character = findCharacter())
        m_figure->celebrate(*character, isSetCompleted, rarity);
}

void CharInfoPanelNode::_setAllEquipNodeUp(bool up) {
    const float order = up ? 1001 : 1000;
    m_figure->setGlobalZOrder(order);
    for (ItemBoxWithText* box : m_slots) box->setAllGlobalZOrder(order);
    m_window->_setCloseBtnUp(up);
}

// A tutorial orders what lies on top itself.
void CharInfoPanelNode::liftOutsideDramas(bool up) {
    if (!DramaManager::getGlobalDramaManager()->isDramaPlaying()) _setAllEquipNodeUp(up);
}

void CharInfoPanelNode::onPickerClosed() {
    checkSlot(kNoSlot);
    NoticeManager::getInstance()->hadShowEquip();
    upload();
}

bool CharInfoPanelNode::_exitUIWithCloseBtn() {
    if (!m_picker.isOnTop() && !m_window->isOnTop()) return false;
    if (m_picker.isOnTop()) {
        ModuleUI::popWindowAtOnceWithoutReInit();
        onPickerClosed();
    }
    m_window->_dispose();
    m_window->closeWindow();
    return true;
}

// The new power is the server's to tell.
void CharInfoPanelNode::upload() {
    serverSession().uploadCacheWebserversOper([panel = RefPtr(this)](bool) {
        if (panel->isRunning()) panel->m_window->refreshNumbers();
        showVisibleBattlePointChangeEffect(true);
    });
}

}  // namespace Orvanta
