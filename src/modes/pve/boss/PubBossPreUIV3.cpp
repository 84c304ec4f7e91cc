#include "modes/pve/boss/PubBossPreUIV3.h"

#include "battle/world/files/StageInfo.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/text/localizedCaption.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/base/Random.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "modes/pve/boss/PubBossRankUI.h"
#include "modes/pve/boss/PubBossRulePresenter.h"
#include "modes/pve/boss/tellBossFailure.h"
#include "player/money/CoinShortage.h"
#include "player/notices/RecordViews.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<PubBossPreUIV3> kFollows(&PubBossPreUIV3::followRecord);

constexpr int kRankRows = 10;
constexpr float kFigureSide = 250;

PubBossMgr& bosses() {
    return *PubBossMgr::getInstance();
}

std::string describeTimeOfDay(int seconds) {
    if (seconds % 3600 != 0) return getCommonTimeStrHMSwithAt(seconds);
    return createStringFromFormat("%02d:00%s", seconds / 3600, localized("id_zheng").c_str());
}

}  // namespace

void showBossboomEffect(Node& parent, const std::string& name, const std::string& damage,
                        const Vec2& position) {
    Armature* burst = loadArmature("UI/Armture/Bossboom/Bossboom.ExportJson", "Bossboom");
    if (!burst) return;
    burst->setPosition(position);
    parent.addChild(burst);
    showOnBone(*burst, "Namebone", createOutlinedLabel(name, 24));
    showOnBone(*burst, "Scorebone", createOutlinedLabel(damage, 24));
    playOnceAndRemove(*burst, "Bossboom");
}

PubBossPreUIV3* PubBossPreUIV3::createForWorldBoss() {
    return create(kWorldBoss);
}

PubBossPreUIV3::~PubBossPreUIV3() {
    if (s_instance == this) s_instance = nullptr;
}

bool PubBossPreUIV3::init(int bossType) {
    m_bossType = bossType;
    const std::vector<ChildBinding> children{
        bind("fight-bwl", m_fightButton),
        sizeButtonText("fight-bwl", 44.4f),
        bind("hp-richlabel", m_hpLabel),
        bind("hp-loadingbar", m_hpBar),
        bind("time-richlabel", m_timeLabel),
        bind("free-fight-time-label", m_coldTimeLabel),
        bind("free-fight-time-bg", m_coldTimeGround),
        bind("rankListView", m_ranking.m_view),
        m_team.bindSlots(),
        onGuardedTap("rank-btn", [this] { showWindow(PubBossRankUI::create(m_bossType)); }),
        onGuardedTap("role-btn", [this] { PubBossRulePresenter::present(m_bossType); }),
        onGuardedTap("drumbuff-btn", [this] { m_drum.buy(); }),
        onGuardedTap("fight-bwl", [this] { onFightBtnClick(); }),
        onGuardedTap("closeBtn", [this] { close(); }),
    };
    if (!initWithLayout("UI/BossUI/BossLayerV3.csb", children)) return false;
    if (!s_instance) s_instance = this;
    m_fightButton->setColorType(ButtonWithLabel::ColorType::red);
    m_drum.attach(*m_rootNode, bossType);
    showScenery();
    showBoss();
    showRanking({});
    refreshState();
    refreshEachSecond();
    return true;
}

ChildBinding PubBossPreUIV3::onGuardedTap(const std::string& name, std::function<void()> action) {
    return onTap(name, [this, action = std::move(action)] {
        if (m_isTouchEnabled) action();
    });
}

void PubBossPreUIV3::showScenery() {
    Node *background = nullptr, *worldTitle = nullptr, *guildTitle = nullptr, *hitRegion = nullptr;
    bindChildren(m_rootNode, {bind("fill-bg", background), bind("world-title-node", worldTitle),
                              bind("guild-title-node", guildTitle), bind("hit-vis-region", hitRegion)});
    background->setScale(getScreenScale());
    background->setVisible(m_bossType == kWorldBoss);
    worldTitle->setVisible(m_bossType == kWorldBoss);
    guildTitle->setVisible(m_bossType == kGuildBoss);
    m_hitRegion = hitRegion->getBoundingBox();
    hitRegion->setVisible(false);
}

void PubBossPreUIV3::showBoss() {
    const StageInfo* stage = StageInfoConfigManager::getInstance()->getStageInfoByStageName(
        bosses().getStatusCache(m_bossType).stageName);
    if (!stage) return;
    Node* place = nullptr;
    bindChildren(m_rootNode, {bind("boss-node", place),
                              showText("boss-name-label", localized(stage->simpleInfo.stageTitle)),
                              showText("boss-desc-label", localized(stage->simpleInfo.stageDesc))});
    if (!stage->boss.empty()) m_figure.show(stage->boss.front().bossName, *place, kFigureSide);
}

void PubBossPreUIV3::showRanking(const std::vector<PubBossBoardData>& ranking) {
    // Only so many are in sight at first.
    constexpr int kAtOnce = 5;
    if (!ranking.empty()) return m_ranking.show(ranking, kAtOnce);
    std::vector<ScoreRankRow> places;
    for (int index = 0; index < kRankRows; ++index) places.push_back({.index = index, .isPlaceholder = true});
    m_ranking.show(std::move(places), kAtOnce);
}

void PubBossPreUIV3::onEnter() {
    ObservesOnStage::onEnter();
    scheduleUpdate();
    startOver();
}

void PubBossPreUIV3::followRecord() {
    m_team.followRecord();
    bosses().getStatus(m_bossType, nullptr);
}

void PubBossPreUIV3::startOver() {
    refreshState();
    refreshEachSecond();
    bosses().getRank(m_bossType, kRankRows);
}

void PubBossPreUIV3::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_fightButton, "guide_pubBossFight", "pubBossFight");
    m_parentGuideHelper->registerNodeToGuideMap(ChildBinder(m_rootNode).g<Node*>("chooseRoleNode/roleNode1"),
                                                "guide_pubBossSlot1", "pubBossSlot1");
}

void PubBossPreUIV3::update(float dt) {
    m_ranking.syncRankData(1);
    // What others told of the boss is hearsay; the ranking follows its state.
    if (m_rankTimer.update(dt) && std::exchange(m_wantsNewRanking, false))
        bosses().getStatus(m_bossType, nullptr);
    if (m_secondTimer.update(dt)) refreshEachSecond();
}

void PubBossPreUIV3::refreshEachSecond() {
    refreshColdTime();
    const bool isOutOfHours = !bosses().getCfg(m_bossType).isActive();
    if (isOutOfHours) bosses().resetBossHp(m_bossType);
    if (std::exchange(m_isShownOutOfHours, isOutOfHours) != isOutOfHours) {
        refreshState();
        m_wantsNewRanking = true;
    }
    refreshBossTime();
}

void PubBossPreUIV3::refreshState() {
    refreshBossHp();
    m_drum.refreshDrumbuff();
}

void PubBossPreUIV3::refreshBossHp() {
    const PubBossStatusData& boss = bosses().getStatusCache(m_bossType);
    const bool isOpen = bosses().getCfg(m_bossType).isActive();
    const bool isKilled = isOpen && boss.cur_hp < 1;
    const float percent = isOpen && boss.hp > 0 ? static_cast<float>(boss.cur_hp * 100.0 / boss.hp) : 0;
    m_hpLabel->setString(!isOpen    ? localized("id_boss_wxs")
                         : isKilled ? localized("id_boss_jt")
                                    : localized("HP left %.2f%%", percent));
    m_hpBar->setPercent(percent);
    m_figure.setBeaten(isKilled);
    refreshOwnRank();
    if (std::exchange(m_isShownOutOfHours, !isOpen) != !isOpen) bosses().getStatus(m_bossType, nullptr);
}

void PubBossPreUIV3::refreshOwnRank() {
    const int rank = bosses().getStatusCache(m_bossType).rank;
    Node *number = nullptr, *caption = nullptr, *none = nullptr;
    bindChildren(m_rootNode,
                 {bind("RankText", number), bind("RankText1", caption), bind("rankBossLabel", none),
                  showText("RankText", std::to_string(std::int64_t{rank} + 1)),
                  showText("rankBossLabel", localized("no rank"))});
    number->setVisible(rank >= 0);
    caption->setVisible(rank >= 0);
    none->setVisible(rank < 0);
}

void PubBossPreUIV3::refreshColdTime() {
    const bool isPaid = bosses().isForceFight(m_bossType);
    m_coldTimeGround->setVisible(isPaid);
    m_coldTimeLabel->setVisible(isPaid);
    if (!isPaid) return m_fightButton->setBtnLabelString(localized("enter"));
    m_fightButton->setImageAndCast(localized("id_pvp_fightNow"), bosses().getForceFightPriceType(m_bossType),
                                   std::to_string(bosses().getForceFightCost(m_bossType)));
    m_coldTimeLabel->setString(localized("id_pvp_cding") +
                               getCommonTimeStrMS(bosses().getFreeFightColdTime(m_bossType)));
}

void PubBossPreUIV3::refreshBossTime() {
    const PubBossConfigData& hours = bosses().getCfg(m_bossType);
    const bool isOpen = hours.isActive();
    m_timeLabel->setVisible(!isOpen || bosses().getStatusCache(m_bossType).cur_hp > 0);
    m_timeLabel->setString("[255#200#59]" + localized(isOpen ? "left boss time:" : "wait boss reborn:") +
                           "[fontColor=255#0#0]" +
                           getCommonTimeDescAsDMS(static_cast<float>(std::max(hours.getLeftTime(), 0))));
}

void PubBossPreUIV3::onFightBtnClick() {
    if (m_team.isEmpty()) return showNotice(localized("please choose roles."));
    if (!detectMoneyForFight()) return;
    bosses().startHit(m_bossType);
}

bool PubBossPreUIV3::detectMoneyForFight() {
    const CoinType coin = bosses().getForceFightPriceType(m_bossType);
    if (!bosses().isForceFight(m_bossType) ||
        checkCanPayCost(bosses().getForceFightCost(m_bossType), coin, false))
        return true;
    showNoCoinAlert(coin, "");
    return false;
}

void PubBossPreUIV3::OBS_OnStartHit(int type, bool isOk, const std::string& error) {
    if (type != m_bossType) return;
    if (!isOk) return tellRefusal(error);
    const RefPtr held(this);
    finishGuideStep();
    m_team.prepareBattle().enterPubBossStage(type, bosses().getStatusCache(type).stageName);
}

void PubBossPreUIV3::tellRefusal(const std::string& error) {
    // Another phone has fought, or somebody has felled the boss.
    m_wantsNewRanking = true;
    if (error.find("not active") == std::string::npos) return tellBossFailure(error);
    const int start = bosses().getCfg(m_bossType).getNextStartTime();
    showNotice(start < 1 ? localized(error)
                         : localizedCaption("id_boss_active_time") + describeTimeOfDay(start));
    refreshState();
    audio_utils::playUISound("dong_fail");
}

void PubBossPreUIV3::OBS_OnHit(int type, bool, const std::string&) {
    if (type == m_bossType) refreshState();
}

void PubBossPreUIV3::OBS_OnGetRank(int type, bool isOk, const std::string&) {
    if (type != m_bossType) return;
    if (!isOk) return showNotice(localized("err"));
    showRanking(bosses().getRankCache(type));
    refreshOwnRank();
}

void PubBossPreUIV3::OBS_OnGetStatus(int type, bool isOk, const std::string& error) {
    // The window asks by itself, too, and the answer is on its way.
    if (type != m_bossType || error == PubBossMgr::kBusy) return;
    if (!isOk) return tellBossFailure(error);
    startOver();
}

void PubBossPreUIV3::OBS_OnBuyDrumbuff(int type, bool isOk) {
    if (type == m_bossType && isOk) m_drum.celebrate();
}

void PubBossPreUIV3::OBS_OnBroadcastDamage(const HitDamageBroadcastMsg& hit) {
    if (hit.bossType != m_bossType) return;
    const auto within = [](float length) { return length * static_cast<float>(Random::unit()); };
    const Vec2 point =
        m_hitRegion.origin + Vec2{within(m_hitRegion.size.width), within(m_hitRegion.size.height)};
    showBossboomEffect(*m_rootNode, hit.senderName, std::to_string(hit.damage), point);
    refreshBossHp();
    m_wantsNewRanking = true;
}

// As a tab it is on no stack, and the hub leaves.
void PubBossPreUIV3::close() {
    const RefPtr held(this);
    if (closeListener) closeListener(this);
    closeWindow();
}

}  // namespace Orvanta
