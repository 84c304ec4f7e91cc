#include "features/equipment/growth/EquipFuncLayerTransferTabController.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "features/characters/WhereToGet.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/GrowthEffects.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"
#include "features/items/ItemReverseLinkUI.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

void EquipFuncLayerTransferTabController::onStartup() {
    m_materialId = getStringParam("equipShiftItem");
    const auto showRules = [this] {
        if (m_window.isOnTop()) showImageUI("UI/EquipUI/Guize_Zy.png");
    };
    bindChildren(&m_panel, {
                               bind("material-icon", m_materialBox),
                               bind("cost-count-richlabel", m_countLabel),
                               labelledButton("trans-bwl", m_transferButton, "id_zhuanyi",
                                              [this] { onTransferBtnClicked(); }),
                               onTap("whatbtn", showRules),
                           });
    onBoxClick(*m_materialBox, [this] { onMatrialIconClicked(); });
    bindSide(kSource, "src", "s-arm");
    bindSide(kTarget, "dst", "d-arm");
    m_boxScale = m_sides[kSource].box->getScale();
}

void EquipFuncLayerTransferTabController::onCurEquipChanged() {
    const int id = m_window.getCurEquipId();
    if (id < 0) return;
    const int former = std::exchange(m_transEquipIds[m_curSlot], id);
    if (int& other = m_transEquipIds[1 - m_curSlot]; other == id) other = -1;
    if (hasBothPieces() && !isTargetWeaker()) {
        m_transEquipIds[m_curSlot] = former;
        return showAlert(localized("id_et_src_le_dst"));
    }
    m_resultEquipIds.fill(-1);
    refreshUI();
    playFillEffect(*m_sides[m_curSlot].box, m_curSlot, m_boxScale);
}

void EquipFuncLayerTransferTabController::refreshUI() {
    checkDataValid();
    m_window.selectHeadItems({m_transEquipIds.begin(), m_transEquipIds.end()});
    refreshMaterial();
    for (const int slot : {kSource, kTarget}) {
        const Side& side = m_sides[slot];
        showSlot(*side.box, getEquipDataByIdx(slot), kAddPicture);
        showSlot(*side.resultBox, findEquip(m_resultEquipIds[slot]), "UI/ActivityUI/Hd_Wenhao.png");
        side.clearButton->setVisible(getEquipDataByIdx(slot));
    }
    onIconClicked(m_curSlot);
}

bool EquipFuncLayerTransferTabController::checkCanTransfer(bool showsAlert) const {
    const auto refuse = [showsAlert](const char* key) {
        if (showsAlert) showAlert(localized(key));
        return false;
    };
    if (!getEquipDataByIdx(kSource)) return refuse("id_et_put_src_equip");
    if (!getEquipDataByIdx(kTarget)) return refuse("id_et_put_dst_equip");
    if (!isTargetWeaker()) return refuse("id_et_src_le_dst");
    return hasEnoughMatrialForTransfer() || refuse("id_et_cost_notenough");
}

int EquipFuncLayerTransferTabController::getNeedMatrialCount() const {
    if (!hasBothPieces()) return 0;
    return EquipFuncMgr::getInstance()->getNeedTransferMaterialCount(getEquipDataByIdx(kSource),
                                                                     getEquipDataByIdx(kTarget));
}

bool EquipFuncLayerTransferTabController::hasEnoughMatrialForTransfer() const {
    return countOwnedMaterial() >= getNeedMatrialCount();
}

void EquipFuncLayerTransferTabController::onTransferBtnClicked() {
    if (!checkCanTransfer(true)) return;
    EquipFuncMgr::getInstance()->reqTransfer(
        m_transEquipIds[kSource], m_transEquipIds[kTarget],
        [this, held = RefPtr(&m_window), ids = m_transEquipIds](bool isOk) {
            if (isOk) onTransferSuccess(ids);
        });
}

void EquipFuncLayerTransferTabController::onBtnClicked(int slot) {
    m_curSlot = slot;
    m_transEquipIds[slot] = -1;
    refreshUI();
}

void EquipFuncLayerTransferTabController::onIconClicked(int slot) {
    m_curSlot = slot;
    m_sides[slot].box->setBagNodeIsChecked(true);
}

void EquipFuncLayerTransferTabController::onMatrialIconClicked() {
    if (!hasEnoughMatrialForTransfer()) return showMatrialNotEnoughLayer();
    RewardTooltipNode::getInstance()->showItemInfo(findItemRecord(m_materialId), m_materialBox);
}

void EquipFuncLayerTransferTabController::bindSide(int slot, const std::string& prefix,
                                                   const std::string& effectName) {
    Side& side = m_sides[slot];
    const ChildBinder children(&m_panel);
    children(&side.box, prefix + "-icon")(&side.resultBox, prefix + "-get-icon")(&side.effect, effectName);
    labelledButton(prefix + "-bwl", side.clearButton, "Cancel",
                   [this, slot] { onBtnClicked(slot); })(children);
    onBoxClick(*side.box, [this, slot] { onIconClicked(slot); });
}

EquipData* EquipFuncLayerTransferTabController::getEquipDataByIdx(int slot) const {
    return findEquip(m_transEquipIds[slot]);
}

bool EquipFuncLayerTransferTabController::isTargetWeaker() const {
    return getEquipDataByIdx(kTarget)->m_strengtheningLv < getEquipDataByIdx(kSource)->m_strengtheningLv;
}

int EquipFuncLayerTransferTabController::countOwnedMaterial() const {
    return GameRecord::getInstance()->getItemInfoItemCount(m_materialId);
}

void EquipFuncLayerTransferTabController::checkDataValid() {
    for (auto* ids : {&m_transEquipIds, &m_resultEquipIds})
        for (int& id : *ids)
            if (!findEquip(id)) id = -1;
}

void EquipFuncLayerTransferTabController::refreshMaterial() {
    const ConsumablesDataInfo* material =
        ConfigDataManager::getInstance()->getConsumablesInfoByName(m_materialId);
    m_countLabel->setVisible(material && hasBothPieces());
    if (!material) return;
    showItemLook(*m_materialBox, *material->itemData);
    m_materialBox->setItemName("");
    m_countLabel->setString(createStringFromFormat("[]%s%d/%d", localized("id_yiyou").c_str(),
                                                   countOwnedMaterial(), getNeedMatrialCount()));
}

void EquipFuncLayerTransferTabController::showMatrialNotEnoughLayer() {
    ItemReverseLinkUI* links =
        createWhereToGet({.itemId = m_materialId, .count = getNeedMatrialCount(), .offersGacha = false},
                         m_window.m_parentGuideHelper, leaveAndReturnTo("EquipFuncLayer"));
    if (links && links->hasLinks()) showWindow(links);
}

void EquipFuncLayerTransferTabController::onTransferSuccess(const std::array<int, 2>& ids) {
    m_resultEquipIds = ids;
    m_transEquipIds.fill(-1);
    m_window.refreshEquips({ids.begin(), ids.end()});
    showVisibleBattlePointChangeEffect(true);
    for (const Side& side : m_sides) side.effect->getAnimation()->play("Yuan");
    runAfter(m_panel, 0.7f, [this] {
        if (m_panel.isVisible()) refreshUI();
    });
    m_window.fireReinforceSuccess();
}

}  // namespace Orvanta
