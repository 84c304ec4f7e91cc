#include "stages/prefight/StageEntries.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "config/tables/ShopTables.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "core/windows/FrontWindow.h"
#include "player/money/CoinShortage.h"
#include "player/money/Payment.h"
#include "player/money/askToPay.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersStages.h"

namespace Orvanta {

namespace {

using Kind = StageVisit::Kind;

int resetsLeft(Kind kind) {
    const GameRecord& record = *GameRecord::getInstance();
    return kind == Kind::coin
               ? clampedDifference(record.getSC_MaxCoinStageResetTimes(),
                                   record.getSC_CurCoinStageResetTimes())
               : clampedDifference(record.getSC_MaxJYStageResetTimes(), record.getSC_CurJYStageResetTimes());
}

int teamTickets() {
    return GameRecord::getInstance()->getItemInfoItemCount("ChallengeTicket");
}

std::string describeLeft(int count) {
    return localized("LC_VIP_LEFT_TIMES", GameRecord::getInstance()->getVipLev(), count);
}

}  // namespace

StageEntries::StageEntries(Node& window, Node& layout) : m_window(window) {
    bindChildren(&layout,
                 {bindIn("vip-left-time-node", m_entriesLabel, {.fontSize = 20, .anchor = {0, 0.5f}}),
                  bind("resetTimeLabel", m_resetsLabel), bind("teamFightInfoLabel", m_teamLabel)});
    m_teamLabel->setVisible(false);
}

void StageEntries::ask(const StageVisit& visit) {
    m_visit = visit;
    m_left = m_freeTeamEntries = kUnknown;
    showCounts();
    fetch(nullptr);
}

void StageEntries::useOneLeft(const std::function<void()>& goOn) {
    if (!m_visit.isLimited() || m_left > 0) return goOn();
    if (m_left == kUnknown) return fetch(ifStillHere([this, goOn] { useOneLeft(goOn); }));
    audio_utils::playUISound("dio_fail");
    offerReset();
}

void StageEntries::use(int count) {
    if (m_left > 0) m_left -= count;
    showCounts();
}

void StageEntries::useTeamEntry(const std::function<void()>& goOn, const std::function<void()>& offerTicket) {
    if (m_freeTeamEntries == kUnknown)
        return fetch(ifStillHere([this, goOn, offerTicket] { useTeamEntry(goOn, offerTicket); }));
    m_freeTeamEntries != 0 || teamTickets() > 0 ? useOneLeft(goOn) : offerTicket();
}

void StageEntries::showTeamEntries() {
    m_teamLabel->setString(m_freeTeamEntries != 0 ? localized("id_free_teamEnter_%d", m_freeTeamEntries)
                                                  : localized("id_left_teamTicket_%d", teamTickets()));
}

void StageEntries::fetch(const std::function<void()>& goOn) {
    m_goOn = goOn;
    WebServersStages::getCurStageEnterTimes(
        m_visit.kindText(), m_visit.countedName(),
        [this, visit = m_visit, held = RefPtr(&m_window)](bool, int used, int most, int free) {
            take(visit, clampedDifference(most, used), free);
            if (visit != m_visit) return;
            if (const auto next = std::exchange(m_goOn, nullptr)) next();
        });
}

void StageEntries::offerReset() {
    if (!GameRecord::getInstance()->getCurVipInfo() || resetsLeft(m_visit.kind) <= 0) {
        showNotice(localized("id_noResetTimes"));
        return;
    }
    const auto getCost = [] { return GameRecord::getInstance()->getCurVipInfo()->CoinStageResetCost; };
    const auto dress = [isCoin = m_visit.kind == Kind::coin](ConfirmNoticeLayer& question, int cost) {
        question.m_confirmBtn->setColorType(ButtonWithLabel::ColorType::gold);
        isCoin
            ? question.m_confirmBtn->setImageAndCast(localized("Reset"), CoinType::Gold, std::to_string(cost))
            : question.m_confirmBtn->setBtnLabelString(localized("Reset"));
    };
    askToPay({.getPrice = getCost,
              .getText = [](int cost) { return localized("id_cost_for_reset_stage_%d", cost); },
              .dress = dress,
              .pay = [this, held = RefPtr(&m_window)](int cost) { reset(cost); }});
}

void StageEntries::reset(int cost) {
    if (!checkCanPayCost(cost, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "StageInfoUI");
        return;
    }
    const auto done = [this, cost, visit = m_visit, held = RefPtr(&m_window)](bool isOk, int used, int most,
                                                                              int free) {
        if (!isOk) return;
        pay(cost, CoinType::Gold);
        take(visit, clampedDifference(most, used), free);
        umengadapter::buy(visit.kind == Kind::coin ? "ResetCoinStage" : "ResetHardStage", 1, cost, "", "",
                          "");
        showNotice(localized("id_stage_reseted"));
    };
    WebServersStages::resetCurStageEnterTimes(m_visit.kindText(), m_visit.countedName(), done);
}

void StageEntries::take(const StageVisit& visit, int left, int freeTeamEntries) {
    if (visit != m_visit) return;
    if (visit.isLimited()) m_left = std::max(left, 0);
    m_freeTeamEntries = std::max(freeTeamEntries, 0);
    showCounts();
    showTeamEntries();
}

void StageEntries::showCounts() {
    for (Node* label : {m_entriesLabel, m_resetsLabel}) label->setVisible(m_left != kUnknown);
    if (m_left == kUnknown) return;
    m_entriesLabel->setString(describeLeft(m_left));
    m_resetsLabel->setString(describeLeft(resetsLeft(m_visit.kind)));
}

}  // namespace Orvanta
