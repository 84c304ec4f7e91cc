#include "features/equipment/forge/ForgeBench.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "config/records/EntityRecords.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/base/SelfPlay.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/forge/EquipCreateLayer.h"
#include "features/items/pack/PackLayer.h"
#include "features/shop/offers/notices/MtNotEnoughNoticeLayer.h"
#include "player/items/ItemAndRoleWindows.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

void showShortage() {
    showWindow(MtNotEnoughNoticeLayer::create("EquipCreateLayer"));
}

std::string characterIdOrLeader(int charInstanceId) {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* character = findRecord(record.m_characterDataMap, charInstanceId);
    if (!character) character = record.getCurRoleData(StageType::Normal, 0);
    return character ? character->m_infoId : "";
}

}  // namespace

void ForgeBench::bind(Node* layout) {
    const ChildBinder children(layout);
    m_smiths.bind(children.g<Node*>("leftBookNode"));
    m_smiths.m_onChanged = [this] {
        onSmithChanged();
        m_window.finishGuideStep();
    };
    m_selectors.bind(children.g<Node*>("leftBookNode"));
    m_slotButtons.bind(children.g<Node*>("rightBookNode"), [this](int slot) { onSlotTapped(slot); });
    m_panel.bind(layout);
    labelledButton("rightBookNode/oneKeyPutBtn", m_quickFillButton, "AutoPut",
                   [this] { onQuickFillTapped(); })(children);
    _initCharSlide("");
}

void ForgeBench::update() {
    m_smiths.updateMark();
    if (m_materials.isStockReplaced()) _clearAllTypeNode();
    if (!std::exchange(m_needRefresh, false)) return;
    if (!_checkMtIsEnough())
        m_panel.showButtonWaiting();
    else if (m_forgeStage == ForgeStage::Forging)
        m_panel.showButtonForging();
    else
        m_panel.showButtonReady(_getForgeCost());
}

void ForgeBench::registerGuideTargets(Node* layout) const {
    const ChildBinder children(layout);
    GuideHelper& guide = *m_window.m_parentGuideHelper;
    guide.registerNodeToGuideMap(children.g<Node*>("leftBookNode/charTypeNode"), "guide_forgeEnt",
                                 "forgeEnt1");
    // The window hears their touches, which a guide keeps from it: who has read of them taps anywhere.
    guide.registerNodeLayerCallBack("guide_forgeType", [] {});
    registerGuideTarget(m_window, children.g<Node*>("leftBookNode/equipTypeNode"), "forgeType");
    registerGuideTarget(m_window, m_slotButtons.getFirst(), "forgeUISlot1");
    registerGuideTarget(m_window, m_quickFillButton, "forgeUIQuick");
}

void ForgeBench::_initCharSlide(const std::string& smithName) {
    m_smiths.rebuild(smithName, characterIdOrLeader(m_window.getNavToCharInst()));
    m_panel.showVipLine();
    onSmithChanged();
}

void ForgeBench::onTouch(const Vec2& world) {
    const std::optional<ApperaceType> type = m_selectors.findAt(world);
    if (type && canForge() && !offerLockedSmith()) choose(*type);
}

void ForgeBench::choose(ApperaceType type) {
    if (!canForge()) return;
    m_selectors.choose(type);
    m_curApperaceType = type;
    switch (type) {
        case ApperaceType::Clothes:
            return selectType("type_Armor", ForgeItemType::Armor);
        case ApperaceType::Helmet:
            return selectType("type_Helmet", ForgeItemType::Armor);
        case ApperaceType::Jewelry:
            return selectType("type_Ring", ForgeItemType::Accessory);
        case ApperaceType::Weapon:
            return selectWeaponType();
    }
}

bool ForgeBench::_autoSetMaterial() {
    if (!m_materials.ownsEveryKind()) {
        if (!playsWholeGame()) showShortage();
        return false;
    }
    audio_utils::playUISound("QuickSet");
    for (int slot = 0; slot < std::ssize(m_materials.getKinds()); ++slot)
        setCurBoxContent(slot, m_materials.pickFor(slot));
    return true;
}

void ForgeBench::_clearCurPutMt() {
    m_materials.giveBack();
    _initTypeBtn();
}

void ForgeBench::_clearAllTypeNode() {
    m_materials.consume();
    _initTypeBtn();
}

int ForgeBench::_getForgeCost() const {
    if (isFirstForge()) return 0;
    return getForgeCost(m_materials.getRaritySum(), m_smiths.getBuff(ForgeAttachType::ReduceCost),
                        getVipForgeFactor());
}

bool ForgeBench::offerLockedSmith() const {
    if (m_smiths.getLockedCharId().empty()) return false;
    showUnlockRoleUI(m_smiths.getLockedCharId());
    return true;
}

void ForgeBench::setStage(ForgeStage stage) {
    m_forgeStage = stage;
    m_smiths.setMovable(stage == ForgeStage::Idle);
    refreshSoon();
}

void ForgeBench::selectType(const std::string& typeName, ForgeItemType page) {
    m_curTypeName = typeName;
    m_curPage = page;
    m_materials.setType(typeName);
    _initTypeBtn();
}

void ForgeBench::selectWeaponType() {
    const CharacterEntInfo* character = findCharacterOfSmith(m_smiths.getName());
    const std::string typeName = character ? getWeaponTypeName(character->CharacterType) : "";
    if (!typeName.empty()) selectType(typeName, ForgeItemType::Weapon);
}

void ForgeBench::onSmithChanged() {
    using Color = ButtonWithLabel::ColorType;
    const bool isLocked = !m_smiths.getLockedCharId().empty();
    m_quickFillButton->setColorType(isLocked ? Color::gray : Color::blue);
    if (isLocked) return _clearCurPutMt();
    if (m_curPage == ForgeItemType::Weapon || m_curApperaceType == ApperaceType::Weapon) selectWeaponType();
    _refreshForgeInfoNode();
}

void ForgeBench::onSlotTapped(int slot) {
    if (m_forgeStage != ForgeStage::Idle || !m_window.isOnTop() || offerLockedSmith()) return;
    const std::string* kind = findRecordAt(m_materials.getKinds(), slot);
    if (kind) ForgeMaterials::ownsKind(*kind) ? showPack(slot) : showShortage();
}

void ForgeBench::showPack(int slot) {
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Material, UITypeName::None);
    PackLayer* pack = PackLayer::getInstance();
    pack->setName("forgePackLayer");
    pack->m_ownerUI = &m_window;
    pack->setIsPackRight(false);
    pack->resetItemClickedCallback();
    pack->setPackItemsWithPackListByType(ItemType::Material, m_materials.getKinds()[slot],
                                         PackDataSortType::Rarity, false);
    pack->getPackItem()->setBtnsVisible(false);
    pack->getItemScrollView()->m_clickCallback = [this, pack, slot](PackListItemNode* row, ItemBoxWithText*,
                                                                    ItemBoxTouchEventType event) {
        if (event != ItemBoxTouchEventType::clicked || !pack->isOnTop()) return;
        setCurBoxContent(slot, row->getItemId());
        m_window.finishGuideStep();
        pack->closeWindow();
    };
    showWindow(pack);
    registerGuideTarget(m_window, pack->getItemScrollView()->getFirstListNode(), "forgeItem_1");
    m_window.finishGuideStep();
}

void ForgeBench::setCurBoxContent(int slot, const std::string& materialId) {
    if (!m_materials.put(slot, materialId)) return;
    m_slotButtons.showMaterial(slot, *m_materials.get(slot));
    _refreshForgeInfoNode();
}

void ForgeBench::onQuickFillTapped() {
    if (!m_quickFillLock.Lock(800) || offerLockedSmith() || !canForge()) return;
    audio_utils::playUISound("cardInPosition");
    umengadapter::logEventCount("ForgeQuickSet", 1);
    _autoSetMaterial();
    m_window.finishGuideStep();
}

void ForgeBench::_initTypeBtn() {
    m_slotButtons.showKinds(m_materials.getKinds());
    _refreshForgeInfoNode();
}

void ForgeBench::_refreshForgeInfoNode() {
    const CharacterEntInfo* character = findCharacterOfSmith(m_smiths.getName());
    if (character && _checkMtIsEnough())
        m_panel.showProspect(localized(character->visual.Title), m_curTypeName, m_materials.getRaritySum());
    else
        m_panel.askForMaterial();
    refreshSoon();
}

}  // namespace Orvanta
