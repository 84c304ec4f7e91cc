#include "modes/pve/boss/PubBossResultUI.h"

#include "battle/ui/BattleExits.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/director/Scheduler.h"
#include "features/guild/GuildScene.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/boss/tellBossFailure.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr float kMoment = 0.5f;

void goBackFrom(int bossType) {
    silenceBattle();
    switch (bossType) {
        case kWorldBoss:
            return PveMainScene::jumpToThisScene(PVE_BOSS_TAB);
        case kGuildBoss:
            return Node::scheduler().runOnMainThread(
                [] { GuildScene::jumpToThisSceneAndShowBossUI("pub_boss_result"); });
        case kFortBoss:
            return goTo(BattleExit::fort);
        default:
            return goTo(BattleExit::town);
    }
}

}  // namespace

bool PubBossResultUI::init(int bossType) {
    m_bossType = bossType;
    if (!findStageSession()) return ModuleUI::init();
    Node* hint = nullptr;
    if (!initWithLayout("UI/BossUI/BossLayer1.csb", {bind("any-label", hint)})) return false;
    m_turnDamage = stageSession().getCurPubBossDamage();
    showDamage(1, "id_boss_turn_damage", m_turnDamage);
    showDamage(2, "id_boss_total_damage",
               std::int64_t{m_turnDamage} + PubBossMgr::getInstance()->getStatusCache(bossType).score);
    hint->setVisible(false);
    runAfter(*this, kMoment, [hint] {
        hint->setVisible(true);
        pulse(*hint, kMoment);
    });
    swallowAllTouchEvent([this] {
        if (std::exchange(m_canQuit, false)) _doQuitLogic();
    });
    return true;
}

void PubBossResultUI::onEnter() {
    ModuleUI::onEnter();
    if (!m_rootNode) return;
    m_canQuit = false;
    PubBossMgr::getInstance()->AddObserver(this);
    PubBossMgr::getInstance()->hit(m_bossType, m_turnDamage);
}

void PubBossResultUI::onExit() {
    PubBossMgr::getInstance()->RemoveObserver(this);
    ModuleUI::onExit();
}

void PubBossResultUI::OBS_OnHit(int type, bool isOk, const std::string& error) {
    if (type != m_bossType) return;
    if (!isOk && type == kFortBoss) {
        const auto leave = [held = RefPtr(this)] {
            runAfter(*held, kMoment, [window = held.get()] { window->_doQuitLogic(); });
        };
        showCommonAlert("", localized("NetworkError_1400"), leave, true);
        return;
    }
    m_canQuit = true;
    if (!isOk) {
        tellBossFailure(error);
        return showRank(localized("no rank"));
    }
    PubBossMgr& bosses = *PubBossMgr::getInstance();
    const int rank =
        type == kFortBoss ? bosses.getFortSelfGuildRank() : clampedSum(bosses.getStatusCache(type).rank, 1);
    if (rank < 1) return showRank(localized("no rank"));
    showRank(std::to_string(rank));
    audio_utils::playRankSound(rank);
}

void PubBossResultUI::showDamage(int line, const char* captionKey, std::int64_t damage) {
    const std::string node = "damage-" + std::to_string(line) + "-node/";
    bindChildren(m_rootNode, {showText(node + "1-label", localized(captionKey)),
                              showText(node + "2-label", std::to_string(damage))});
}

void PubBossResultUI::showRank(const std::string& text) {
    bindChildren(m_rootNode, {showText("rank-label", text)});
}

void PubBossResultUI::_doQuitLogic() {
    closeWindow();
    // No server hears of what the boss has dropped.
    forfeitYield();
    if (!GameFrame::s_pCurFrame) return goBackFrom(m_bossType);
    leaveBehindLoadingScreen(*GameFrame::s_pCurFrame, [type = m_bossType] { goBackFrom(type); });
}

}  // namespace Orvanta
