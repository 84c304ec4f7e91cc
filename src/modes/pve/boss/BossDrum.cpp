/*
 * Offers an attack buff for gold against one type of boss and shows whether it is held. attach
 * must come first, because the other methods use the bound nodes without a check. What is shown is
 * asked from PubBossMgr at each refresh; buy itself redraws nothing, so its caller refreshes or
 * celebrates afterwards.
 */
#include "modes/pve/boss/BossDrum.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/ui/Button.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "player/money/CoinShortage.h"

namespace Orvanta {

namespace {

constexpr int kDrumEffect = 666;
constexpr int kUsualPercent = 10;

PubBossMgr& bosses() {
    return *PubBossMgr::getInstance();
}

}  // namespace

void BossDrum::attach(Node& layout, int bossType) {
    m_bossType = bossType;
    bindChildren(&layout, {bind("drumbuff-btn", m_button), bind("drumbuff-btn/arm", m_drum),
                           bind("drumbuff-richlabel", m_text), bind("drumbuff-cost-label", m_price)});
}

void BossDrum::refreshDrumbuff() {
    // Comes first, because for a boss that is not active the lines below replace its text and hide
    // its price.
    showOffer(bosses().hasPubBossDrumbuff(m_bossType));
    const bool isOpen = bosses().getCfg(m_bossType).isActive();
    setNodeGray(m_drum, !isOpen);
    m_button->setTouchEnabled(isOpen);
    if (isOpen) return;
    m_text->setString("[fontColor=128#128#128]" + localized("id_boss_wxs"));
    m_price->setVisible(false);
}

void BossDrum::showOffer(bool isHeld) {
    const SkillEffectInfo* effect =
        findRecord(ConfigDataManager::getInstance()->m_skillEffectInfoMap, kDrumEffect);
    if (!effect) return;
    const EffectProperty* attack = findRecord(effect->params, "attack");
    // An attack value of 0.25 shows as 25; an effect without "attack" shows kUsualPercent.
    const int percent = attack ? static_cast<int>(attack->value * 100) : kUsualPercent;
    const PubBossConfigData& boss = bosses().getCfg(m_bossType);
    m_text->setString(localized(isHeld ? "id_drumbuff%d%%" : "id_buydrumbuff%d%%", percent));
    m_price->setString(localized("cost %d gold", boss.InspireCost));
    m_price->setVisible(!isHeld);
    // The livelier call to fight needs a held buff, an active boss and a cached rank below 0.
    const bool callsToFight = isHeld && bosses().getStatusCache(m_bossType).rank < 0 && boss.isActive();
    m_drum->getAnimation()->play(callsToFight ? "Idle2" : "Idle", -1, 1);
}

void BossDrum::buy() {
    // Asked before the gold, so a held buff is never paid for twice.
    if (bosses().hasPubBossDrumbuff(m_bossType)) return showNotice(localized("id_boss_had_buy_buff"));
    if (!checkCanPayCost(bosses().getCfg(m_bossType).InspireCost, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "public_boss_ui");
        return audio_utils::playUISound("pb_buy_db_failed");
    }
    bosses().buyDrumbuff(m_bossType);
    audio_utils::playUISound("pb_buy_db_success");
}

void BossDrum::celebrate() {
    // The refresh waits for the end, since showOffer starts an idle movement that would replace
    // this one.
    playToEnd(*m_drum, "Jihuo", [this] { refreshDrumbuff(); });
}

}  // namespace Orvanta
