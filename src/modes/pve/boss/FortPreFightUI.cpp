#include "modes/pve/boss/FortPreFightUI.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "modes/pve/boss/FortInspiration.h"
#include "modes/pve/boss/FortRuleUI.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordViews.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersBosses.h"
#include "server/transport/DeedQueue.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

const FollowsRecord<FortPreFightUI> kFollows(&FortPreFightUI::followRecord);

constexpr float kFigureSide = 500;

int getFortIndex() {
    return findStageSession() ? stageSession().getCurEnterFortIndex() : 0;
}

}  // namespace

bool FortPreFightUI::init() {
    const std::vector<ChildBinding> children{
        bind("fight-bwl", m_fightButton),
        bind("rankInfoNode/rankListView", m_ranking.m_view),
        m_team.bindSlots(),
        sizeButtonText("fight-bwl", 44.4f),
        labelledButton("fight-bwl", "enter", ButtonWithLabel::ColorType::red, [this] { fight(); }),
        onTap("guwuInfoNode/inspireBtn", [this] { inspire(); }),
        onTap("ruleBtn", [this] { showWindow(FortRuleUI::create(m_fort)); }),
        // A second finger's tap: the entry is used up once the server agrees, so the window stays for that.
        onTap("closeBtn",
              [this] {
                  if (!DeedQueue::isBusy()) closeIfOnTop();
              }),
    };
    if (!initWithLayout("UI/FortUI/FortPreFightUI.csb", children)) return false;
    showTimeLeft();
    refreshInspireInfo();
    scheduleUpdate();
    return true;
}

void FortPreFightUI::initInfo(const FortData& fort) {
    m_fort = fort;
    Node* place = nullptr;
    bindChildren(m_rootNode, {bind("boss-node", place), showText("titleLabel", localized(fort.title))});
    m_figure.show(fort.bossId, *place, kFigureSide);
}

void FortPreFightUI::initRankInfo(const std::vector<FortScoreRankData>& ranking, int ownPlace) {
    std::vector<ScoreRankRow> rows;
    for (const FortScoreRankData& guild : ranking)
        rows.push_back({static_cast<int>(rows.size()), guild.guildId, guild.score});
    m_ranking.show(std::move(rows), 0);
    bindChildren(m_rootNode, {showText("rankInfoNode/RankText",
                                       ownPlace < 1 ? localized("id_no_rank") : std::to_string(ownPlace))});
}

void FortPreFightUI::refreshInspireInfo() {
    const FortInspiration now = FortInspiration::fromRecord();
    LoadingBar* bar = nullptr;
    OrvantaRichLabel* price = nullptr;
    bindChildren(
        ChildBinder(m_rootNode).g<Node*>("guwuInfoNode"),
        {
            bind("loadingBar", bar),
            bind("costLabel", price),
            showText("timesInfoLabel",
                     localized("id_inspireTimes_%d_%d",
                               std::max(clampedDifference(now.ownLimit, now.ownTimes), 0), now.ownLimit)),
            showText("inspireInfoLabel", localized("id_fort_dps_add_%d%%", now.percentEach)),
            showText("totalInspireLabel", localized("id_inspire_total", now.guildTimes, now.guildLimit,
                                                    clampedProduct(now.guildTimes, now.percentEach))),
        });
    bar->setPercent(static_cast<float>(now.getGuildPercent()));
    TTFLabelHelper::setShrinkString(price, std::to_string(now.price), 60);
}

void FortPreFightUI::followRecord() {
    m_team.followRecord();
    showTimeLeft();
    WebServersBosses::getFortPreFightInfo(
        getFortIndex(), 0, kRankRows,
        [window = RefPtr(this)](bool isOk, int place, const std::vector<FortScoreRankData>& ranking) {
            if (!isOk) return;
            window->initRankInfo(ranking, place);
            window->refreshInspireInfo();
        });
}

void FortPreFightUI::update(float dt) {
    m_ranking.syncRankData(1);
    if (m_secondTimer.update(dt)) showTimeLeft();
}

void FortPreFightUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_fightButton, "guide_enterFight", "guide_enterFight");
}

void FortPreFightUI::showTimeLeft() {
    const int left = secondsUntil(GameRecord::getInstance()->getFortCloseTime());
    const std::string text =
        left < 1 ? localized("id_time_over") : localized("id_left_time:%s", getCommonTimeStrHMS(left));
    bindChildren(m_rootNode, {showText("leftTimeInfoLabel", text)});
}

void FortPreFightUI::inspire() {
    const FortInspiration now = FortInspiration::fromRecord();
    if (now.ownTimes >= now.ownLimit) return showNotice(localized("id_inspireTimesOver"));
    if (now.getGuildPercent() > 99) return showNotice(localized("id_overMaxInspireTimes"));
    if (!checkCanPayCost(now.price, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "");
    } else {
        const auto show = [window = RefPtr(this)](bool isOk) {
            if (isOk) window->refreshInspireInfo();
        };
        WebServersBosses::fortInspire(afterPaying(now.price, CoinType::Gold, show));
    }
}

void FortPreFightUI::fight() {
    const GameRecord& record = *GameRecord::getInstance();
    if (record.getSC_CurEnterFortTimes() >= record.getSC_MaxEnterFortTimes())
        return showNotice(localized("id_no_enterFort_Times"));
    if (!m_team.isWithoutGap()) return showNotice(localized("please choose roles."));
    PubBossMgr::getInstance()->startHit(kFortBoss);
}

void FortPreFightUI::OBS_OnStartHit(int type, bool isOk, const std::string&) {
    if (type != kFortBoss || !isOk) return;
    const RefPtr held(this);
    const int fortIndex = getFortIndex();
    finishGuideStep();
    StageGlobalInfoManager& session = m_team.prepareBattle();
    session.setCurEnterFortIndex(fortIndex);
    session.enterPubBossStage(kFortBoss, m_fort.stageId);
}

}  // namespace Orvanta
