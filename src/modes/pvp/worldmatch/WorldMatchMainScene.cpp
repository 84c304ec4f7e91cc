/*
 * Runs the world match screen as a loop of countdown and questions to the server. init binds the
 * layout and then asks for everything; takeInfo spreads the answer over the members, and
 * refreshByScheduleData sets the end of the phase, the join button and the bracket. From then on a
 * tick each second compares that end with the clock, and when it has passed asks for the new
 * schedule, or for everything after a long gap. The windows for history and betting draw on what
 * these answers left in the members, while those for the player's fights and placed bets ask for
 * fresh data.
 */
#include "modes/pvp/worldmatch/WorldMatchMainScene.h"

#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/FrontWindow.h"
#include "engine/layout/LayoutLoader.h"
#include "modes/pvp/worldmatch/GuessLayer.h"
#include "modes/pvp/worldmatch/GuessRecordLayer.h"
#include "modes/pvp/worldmatch/HistoryLayer.h"
#include "modes/pvp/worldmatch/MatchInLayer.h"
#include "modes/pvp/worldmatch/MatchRuleUI.h"
#include "player/notices/RecordViews.h"
#include "player/time/secondsUntil.h"
#include "server/functions/WebServersWorldMatch.h"
#include "server/transport/AskedUnseen.h"
#include "server/transport/ServerReply.h"
#include "server/transport/askAgainSoon.h"
#include "stages/session/OVTransitionFade.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

namespace {

const FollowsRecord<WorldMatchMainScene> kFollows(&WorldMatchMainScene::askForInfo);

using Color = ButtonWithLabel::ColorType;

// Before it asks again when the next phase should have begun already.
constexpr int kOverdueWait = 10;

// BeforeSemiFinals has firstMatch 4 and matchCount 2, so indexes 4 and 5 give four candidates. A
// match that the list lacks is skipped, and a phase without bets gives none.
std::vector<SinglePlayerInfo> getCandidates(const ScheduleData& schedule, const PhaseTraits& phase) {
    std::vector<SinglePlayerInfo> candidates;
    for (int index = phase.firstMatch; index < phase.firstMatch + phase.matchCount; ++index)
        if (const SingleMatchData* match = findRecordAt(schedule.matchDataVec, index))
            candidates.insert(candidates.end(), {match->playerInfoOne, match->playerInfoTwo});
    return candidates;
}

}  // namespace

void WorldMatchMainScene::jumpToThisScene() {
    if (Scene* scene = createScene()) fadeToScene(scene);
}

Scene* WorldMatchMainScene::createScene() {
    return sceneOf(create());
}

bool WorldMatchMainScene::init() {
    Node* root = Layer::init() ? layout_loader::load("UI/WorldMatch/MatchMainScene.csb") : nullptr;
    if (!root) return false;
    // Must come before askForInfo, as the answer writes to the labels and the bracket that are
    // made here.
    bindLayout(*root);
    addChild(root);

    askForInfo();
    schedule([this](float) { _updateTime(); }, 1, "countdown");

    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    UIWorldScene::playHubMusic();
    return true;
}

void WorldMatchMainScene::bindLayout(Node& root) {
    using Self = WorldMatchMainScene;
    Node *ground = nullptr, *center = nullptr, *numberPlace = nullptr;
    bindChildren(&root,
                 {bind("pvp2_bg_1", ground), bind("centerAllNode", center),
                  bind("topAllNode/numberNode", numberPlace), bind("topAllNode/timeInfoLabel", m_timeLabel),
                  bind("centerAllNode/joinBtn", m_joinBtn), onTap("topAllNode/closeBtn", [this] { leave(); }),
                  onTap("topAllNode/ruleBtn", locked(&Self::showRules)),
                  labelledButton("centerAllNode/joinBtn", "Join", Color::blue, locked(&Self::join)),
                  labelledButton("historyBtn", "id_matchHistory", Color::blue, locked(&Self::showHistory)),
                  labelledButton("myMatchBtn", "id_myWatch", Color::blue, locked(&Self::showOwnFights)),
                  labelledButton("guessRecordBtn", "id_guessRecord", Color::blue, locked(&Self::showBets))});

    ground->setScale(ground->getScaleX() * getScreenScale(), ground->getScaleY() * getScreenScale());
    m_numberLabel = createNumberLabel("1", 0.7f, {0.5f, 0.5f});
    numberPlace->addChild(m_numberLabel);
    m_bracket.emplace(center, locked(&Self::_showGuessLayer));
}

std::function<void()> WorldMatchMainScene::locked(void (WorldMatchMainScene::*action)()) {
    // The stack is tested first, so a tap stopped by an open window does not take the lock. The
    // close button goes without this wrapper and works whatever the lock says.
    return [this, action] {
        // A window may have opened under the finger.
        if (ModuleUI::s_waitingStack.empty() && m_lock.Lock(1000)) (this->*action)();
    };
}

void WorldMatchMainScene::showIfHost(ModuleUI* window) {
    if (ModuleUI::s_parentLayer == this) showWindow(window);
}

void WorldMatchMainScene::askForInfo() {
    WebServersWorldMatch::getWorldMatchData([scene = RefPtr(this)](bool isOk, const WorldMatchInfo& info) {
        isOk ? scene->takeInfo(info) : askAgainSoon(*scene, [scene = scene.get()] { scene->askForInfo(); });
    });
}

void WorldMatchMainScene::takeInfo(const WorldMatchInfo& info) {
    m_bets = info.guessRecordDataVec;
    m_history = info.historyInfoVec;
    m_stakes = info.betNumList;
    m_numberLabel->setString(std::to_string(info.matchNumber));
    // Comes before presentSoon, which reads the phase from the schedule stored here.
    refreshByScheduleData(info.scheduleData);
    if (!info.matchRecordData.matchMsgVec.empty()) presentSoon(info.matchRecordData);
    _updateTime();
}

void WorldMatchMainScene::refreshByScheduleData(const ScheduleData& schedule) {
    m_schedule = schedule;
    m_phaseEnd = schedule.nextScheduleLeftTime;
    // An end that lies three seconds back becomes ten seconds from now, so a server that is late
    // with the next phase is asked again after a pause and not at every tick.
    if (secondsUntil(m_phaseEnd) < 0) m_phaseEnd = NetWorkTime::getTime() + kOverdueWait;
    m_isCounting = true;
    _refreshTimeLabel();
    _refreshJoinBtn(JoinState{schedule.joinType});
    m_bracket->show(schedule);
}

void WorldMatchMainScene::_updateTime() {
    if (!m_isCounting) return;
    const int left = secondsUntil(m_phaseEnd);
    // Going false here keeps later ticks from asking again: they return at the top until an answer
    // reaches refreshByScheduleData. With 0 to -10 seconds left only the schedule is asked for,
    // with -11 everything.
    m_isCounting = left > 0;
    if (left < -kOverdueWait)
        askForInfo();  // The phone has slept, perhaps into another world match.
    else if (left <= 0)
        askForSchedule();
    _refreshTimeLabel();
}

void WorldMatchMainScene::askForSchedule() {
    const AskedUnseen nobodyWaits;
    WebServersWorldMatch::getWorldMatchScheduleData(
        [scene = RefPtr(this)](bool isOk, const ScheduleData& schedule, const MatchRecordData& fights,
                               const MatchRecordData&) {
            if (!isOk) return askAgainSoon(*scene, [scene = scene.get()] { scene->askForSchedule(); });
            // The next world match has its own number, stakes and bets.
            if (SchedulePhase{schedule.curPhase} < scene->getPhase()) return scene->askForInfo();
            // By the server's clock the old phase may last a little longer.
            const bool isNext = schedule.curPhase != scene->m_schedule.curPhase;
            // isNext had to be worked out before this, since the call overwrites m_schedule. When
            // the phase is unchanged only the new end, button and bracket are taken over, and the
            // fights are not presented again.
            scene->refreshByScheduleData(schedule);
            if (isNext) scene->presentSoon(fights);
        });
}

// After a nap both the countdown and the new record ask for them: the latest answer counts.
void WorldMatchMainScene::presentSoon(const MatchRecordData& fights) {
    if (!traitsOf(getPhase()).hasFights) return;
    // fights is copied into the lambda, because the reference belongs to the answer and may be
    // gone when the timer runs.
    runAfter(*this, 1, [this, fights] {
        if (m_presented) m_presented->closeWindowAtOnce();
        // Held here even if showIfHost declines it, so the next call closes an object that still
        // exists.
        m_presented = RefPtr<ModuleUI>(MatchInLayer::create(fights));
        showIfHost(m_presented.get());
    });
}

void WorldMatchMainScene::_refreshTimeLabel() {
    m_timeLabel->setString(localized(traitsOf(getPhase()).countdownKey) + " " +
                           getCommonTimeStrHMS(std::max(secondsUntil(m_phaseEnd), 0)));
}

void WorldMatchMainScene::_refreshJoinBtn(JoinState state) {
    constexpr std::array kLabels{"Join", "Already_Join", "Join_End"};
    m_joinBtn->setVisible(getPhase() <= SchedulePhase::Registration);
    const auto* label = findRecordAt(kLabels, static_cast<int>(state));
    // The labels stand in the order of JoinState: 0 gives Join, 1 Already_Join, 2 Join_End. For
    // any other number from the server the button keeps its text, colour and touch.
    if (!label) return;
    m_joinBtn->setBtnLabelString(localized(*label));
    m_joinBtn->setTouchEnabled(state == JoinState::open);
    m_joinBtn->setColorType(state == JoinState::open ? Color::blue : Color::gray);
}

void WorldMatchMainScene::join() {
    WebServersWorldMatch::joinWorldMatch([scene = RefPtr(this)](const std::string& code) {
        // Any code but success first shows the entry as over. If there was no answer at all, the
        // full information is asked for, and its joinType then decides the button.
        scene->_refreshJoinBtn(ReturnCodes::checkRetCodeIsOk(code) ? JoinState::joined : JoinState::over);
        // Without an answer only the server knows.
        const AskedUnseen nobodyWaits;
        if (ServerReply{code, ""}.isSilence()) scene->askForInfo();
    });
}

void WorldMatchMainScene::showRules() {
    showWindow(MatchRuleUI::create());
}

void WorldMatchMainScene::showHistory() {
    m_history.empty() ? showNotice(localized("id_no_matchRecord"))
                      : showIfHost(HistoryLayer::create(m_history));
}

void WorldMatchMainScene::showOwnFights() {
    if (getPhase() == SchedulePhase::Registration || getPhase() == SchedulePhase::Preliminaries)
        return showNotice(localized("id_not_record"));
    WebServersWorldMatch::getWorldMatchMatchRecordData(ifStillHere([](bool, const MatchRecordData& fights) {
        if (fights.matchMsgVec.empty()) return showNotice(localized("id_not_record"));
        showWindow(MatchInLayer::create(fights));
    }));
}

void WorldMatchMainScene::showBets() {
    using Bets = std::vector<GuessRecordData>;
    const auto show = ifStillHere([](const Bets& bets) { showWindow(GuessRecordLayer::create(bets)); });
    WebServersWorldMatch::getWorldMatchGuessRecordData(
        [scene = RefPtr(this), show](bool isOk, const Bets& bets) {
            // An empty list would count as three bets placed.
            if (isOk) scene->m_bets = bets;
            show(bets);
        });
}

void WorldMatchMainScene::_showGuessLayer() {
    const PhaseTraits phase = traitsOf(getPhase());
    if (phase.betIndex < 0) return showNotice(localized("id_cant_bet"));
    const GuessRecordData* bet = findRecordAt(m_bets, phase.betIndex);
    // A bet still to be placed is an entry with an empty recordId; a missing entry counts as
    // placed. Before the semi-finals betIndex is 1, so the second entry decides.
    if (!bet || !bet->recordId.empty()) return showNotice(localized("id_already_bet"));

    GuessLayer* window = GuessLayer::create(getCandidates(m_schedule, phase), getPhase(), "", m_stakes);
    if (!window) return;
    // The end is copied, so the window goes by the phase in which it was opened, even if the scene
    // moves on to the next.
    window->m_isOpen = [end = m_phaseEnd] { return secondsUntil(end) > 0; };
    window->m_resultCallback = [scene = RefPtr(this)](const std::vector<GuessRecordData>& bets) {
        // Without the new list the next tap would find the old entry empty and offer the bet
        // again.
        scene->m_bets = bets;
    };
    showWindow(window);
}

void WorldMatchMainScene::leave() {
    UIWorldScene::enterUIWorldScene(false);
}

}  // namespace Orvanta
