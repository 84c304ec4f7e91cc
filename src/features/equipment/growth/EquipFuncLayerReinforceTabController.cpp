#include "features/equipment/growth/EquipFuncLayerReinforceTabController.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/NumberTexts.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "player/money/CoinShortage.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"

namespace Orvanta {

void EquipFuncLayerReinforceTabController::onStartup() {
    Node* lines = nullptr;
    bindChildren(
        &m_panel,
        {
            bind("equip-icon", m_equipBox),
            bind("u-arm", m_successEffect),
            bind("attTotalNode", lines),
            labelledButton("auto-up-bwl", m_autoButton, "id_zdqh", guided([this] { onAutoBtnClicked(); })),
            labelledButton("up-bwl", m_onceButton, "Reinforce", guided([this] { onReinforceBtnClicked(); })),
        });
    m_props.startup(lines);
}

void EquipFuncLayerReinforceTabController::onRegisterGuide() {
    registerGuideTarget(m_window, m_onceButton, "equipStrengthenOnce");
    registerGuideTarget(m_window, m_autoButton, "equipStrengthenAuto");
}

void EquipFuncLayerReinforceTabController::refreshUI(bool playsEffect) {
    const EquipData* equip = m_window.getCurEquip();
    m_window.selectHeadItems({m_window.getCurEquipId()});
    showButtons(equip);
    m_equipBox->setVisible(equip);
    if (equip) {
        showEquipInBox(*m_equipBox, *equip);
        EquipData next = *equip;
        next.setStrengtheningLv(clampedSum(equip->m_strengtheningLv, 1));
        m_props.refreshLines(*equip, next, playsEffect);
    } else {
        m_props.showTitleText(true);
    }
}

bool EquipFuncLayerReinforceTabController::checkCanForce(bool showsAlert) const {
    const EquipData* equip = m_window.getCurEquip();
    if (!equip) return false;
    const EquipFuncMgr& growth = *EquipFuncMgr::getInstance();
    const int level = equip->m_strengtheningLv;
    const bool isAtTop = level >= growth.m_maxForceLevel;
    if (isAtTop || level >= GameRecord::getUserLevel()) {
        if (showsAlert) showAlert(localized(isAtTop ? "id_max_force_equip_level" : "id_force_level_limit"));
        return false;
    }
    const bool canPay =
        checkCanPayCost(Value(growth.getForceCfg(level).cost).asInt(), CoinType::Copper, false);
    if (!canPay && showsAlert) showNoCoinAlert(CoinType::Copper, "EquipFuncLayer");
    return canPay;
}

void EquipFuncLayerReinforceTabController::onReinforceBtnClicked() {
    if (!checkCanForce(true)) return;
    umengadapter::logEvent("ReinforceEquip", m_window.getCurEquip()->m_infoId);
    EquipFuncMgr::getInstance()->reqForce(m_window.getCurEquipId(), replyHandler());
}

void EquipFuncLayerReinforceTabController::onAutoBtnClicked() {
    if (!checkCanForce(true)) return;
    umengadapter::logEvent("autoReinforceEquip", m_window.getCurEquip()->m_infoId);
    EquipFuncMgr::getInstance()->reqAutoForce(m_window.getCurEquipId(), replyHandler());
}

void EquipFuncLayerReinforceTabController::onForceSuccess(int equipId) {
    m_successEffect->getAnimation()->play("FrameEf_Qianghua");
    refreshUI(true);
    m_window.refreshEquips({equipId});
    showVisibleBattlePointChangeEffect(true);
    m_window.fireReinforceSuccess();
}

void EquipFuncLayerReinforceTabController::showButtons(const EquipData* equip) {
    const EquipFuncMgr& growth = *EquipFuncMgr::getInstance();
    const bool canRise = equip && equip->m_strengtheningLv < growth.m_maxForceLevel;
    if (canRise)
        m_onceButton->setImageAndCast(localized("Reinforce"), CoinType::Copper,
                                      writeOut(growth.getForceCfg(equip->m_strengtheningLv).cost));
    else
        m_onceButton->setBtnLabelString(localized(equip ? "Max" : "Reinforce"));
    setButtonActive(*m_onceButton, canRise);
    setButtonActive(*m_autoButton, canRise);
}

// The player may have chosen another piece when the reply comes.
std::function<void(bool, int)> EquipFuncLayerReinforceTabController::replyHandler() {
    return [this, held = RefPtr(&m_window), equipId = m_window.getCurEquipId()](bool isOk, int) {
        if (isOk) onForceSuccess(equipId);
    };
}

}  // namespace Orvanta
