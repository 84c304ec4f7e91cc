/*
 * Plays an evening of several phones, each a forked process of its own, and checks the server's
 * records against a ledger of what the players did. The test process hands out one turn at a time
 * through shared memory, wakes or forks the phone and waits until it stops itself or ends. Inside
 * the phone, hooks on frames, requests and replies write to the ledger while faults, kills and
 * payments disturb the game. Everything that must outlive a process or cross between them belongs
 * in m_shared, as other members are mere copies after the fork. The closing logins let waiting
 * reports arrive before the records are judged.
 */
#include "journeys/evenings/Evening.h"

#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "app/platform/channels/TovixSDKApi.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "features/activities/missions/DayMissionManager.h"
#include "journeys/support/Chance.h"
#include "journeys/support/RecordRules.h"
#include "record/json/JsonParser.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingProgress.h"
#include "server/transport/ServerReply.h"
#include "support/readSetting.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"
#include "testing/server/JsonText.h"
#include "testing/server/NewPlayer.h"
#include "testing/server/rules/today.h"

namespace Orvanta {
namespace {

constexpr std::array kAccounts{kVeteran, kOther};
constexpr int kServerId = 1;
constexpr char kCounters[] = "uploadStatisticsData";

// What a login brings to the server of an earlier time.
constexpr std::array kUploads{"uploadCacheWebserversOper", "uploadAch", kCounters, "uploadAchForDM"};

// What the game sends by itself as it takes up what waits. No login depends on the answers.
bool isAskedUnseen(const std::string& function) {
    return Ledger::lists(function) || function == "getAllRecord" ||
           std::ranges::count(kUploads, function) > 0;
}

// An account that is not listed gives one past the last index: kVeteran is 0, kOther is 1, anybody
// else 2. Callers have to check the range.
int playerOf(const std::string& account) {
    return static_cast<int>(std::ranges::find(kAccounts, account) - kAccounts.begin());
}

bool isCode(const std::string& code) {
    return code.size() == 4 && std::ranges::all_of(code, ::isdigit);
}

// What remains is a plain no from the server. A reply without a four-digit code does not count, as
// nobody can tell from it what the server decided.
bool isRefusal(const ServerReply& reply) {
    return isCode(reply.code) && !reply.isOk() && !reply.isTrouble() && !reply.endsTheGame();
}

int countKillsSent() {
    constexpr char kKills[] = "statistics_killEnemyNum";
    SharedCounts counters = WaitingProgress::getInstance()->m_counters;
    // Kills reported but not yet confirmed: 12 sent and 9 heard make 3. Should more be heard than
    // sent, the result is 0.
    return std::max(counters.sent[kKills] - counters.heard[kKills], 0);
}

}  // namespace

void Evening::SetUp() {
    // Shared and anonymous, so that parent and phones see the same bytes after a fork. Ordinary
    // memory would split into separate copies at the first write.
    void* memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    ASSERT_NE(memory, MAP_FAILED);
    m_shared = new (memory) Shared;
    Doer::SetUp();
    server().setSilence(4);
    server().setPlain(true);
    server().getAccounts().watcher = [this](const ServerCall& call, const std::string& account,
                                            const Value& before, const Value& after) {
        judgeChange(call, account, before, after);
        const int player = playerOf(account);
        // Counts just what a player's own call has changed. Changes that a call makes to somebody
        // else's record are judged above but not entered as served.
        if (account == call.account() && player < std::ssize(kAccounts))
            m_shared->ledger.noteServed(player, call.function, before, after);
    };
}

void Evening::TearDown() {
    for (int phone = 0; phone < std::ssize(m_phones); ++phone) endGameOn(phone);
    Doer::TearDown();
    // Unmapped last, because the phones and the watcher write to it as long as they run.
    munmap(m_shared, sizeof(Shared));
}

void Evening::prepareFor(const std::vector<const Deed*>& deeds) {
    bringHazel();
    for (int player = 0; player < std::ssize(kPlayers); ++player)
        changeOnServer(
            [&](Value& record) {
                for (const Deed* deed : deeds) overlay(record, valueOfJson(deed->record));
                // Nobody else may ever have it.
                record["guideStatusMap"][lessonOf(player)] = true;
                // An earlier phone has reported battles: nobody comes so far without any.
                record["guideStatusMap"]["guide_reportOf_0a"] = true;
            },
            kPlayers[player]);
    // Several need the same guild.
    for (const Deed* deed : deeds)
        for (const Call& call : deed->before)
            callAs(call.account, call.function, valueOfJson(call.request).asMap());
    // Emptied last, so that the preparing calls above do not count as the evening's doings.
    m_shared->ledger = {};
}

void Evening::play(const Turn& turn) {
    pid_t& phone = m_phones[turn.phone];
    const bool isReplaced = m_shared->phoneOf[turn.player] != turn.phone;
    // The player has meanwhile logged in elsewhere, so this phone starts afresh. One in the middle
    // of a battle is spared, for its turn is to end that battle.
    if (isReplaced && !m_shared->isInBattle[turn.phone]) endGameOn(turn.phone);
    // Deed and fault travel as pointers. They are good in the phone only if what they point to
    // existed before the fork.
    m_shared->turn = turn;
    m_shared->time = now();
    // Text still buffered at the fork would be printed by both processes.
    std::fflush(nullptr);
    if (phone != 0)
        kill(phone, SIGCONT);
    else if ((phone = fork()) == 0)
        use(turn.phone);
    int status = 0;
    // With WUNTRACED the wait also ends when the phone stops itself. Stopped means it lives on for
    // another turn; otherwise it is gone, and the next turn forks anew. An exit status of 0 is a
    // wanted death, anything else a failure.
    waitpid(phone, &status, WUNTRACED);
    if (!WIFSTOPPED(status)) phone = 0;
    EXPECT_TRUE(WIFSTOPPED(status) || status == 0) << kPhones[turn.phone] << " has failed";
    // Takes over the time the phone has played: if it left at 1090 and the clock here says 1000,
    // 90 seconds are added.
    clock_control::advance(m_shared->time - now());
}

void Evening::letTimePass(double seconds) {
    log("The evening: " + std::to_string(static_cast<int>(seconds / 60)) + " minutes pass");
    const int day = today();
    clock_control::advance(seconds);
    if (today() != day) m_shared->ledger.beginDay();
}

void Evening::endGameOn(int phone) {
    if (m_phones[phone] == 0) return;
    kill(m_phones[phone], SIGKILL);
    // Collects the dead process and forgets its number in one go, so that a later call does not
    // signal a number that may belong to another process.
    waitpid(std::exchange(m_phones[phone], 0), nullptr, 0);
    m_shared->isInBattle[phone] = false;
}

void Evening::endEvening() {
    // Lets the last of the pay times run out first, so that payments made in the final turns are
    // due.
    letTimePass(kPayTimes.back());
    for (int phone = 0; phone < std::ssize(m_phones); ++phone) {
        endGameOn(phone);
        for (int player = 0; player < std::ssize(kPlayers); ++player)
            if (m_shared->hasPlayed[phone][player]) play({phone, player});
    }
    for (int player = 0; player < std::ssize(kPlayers); ++player) {
        SCOPED_TRACE(kPlayers[player]);
        Value record = onServer(kPlayers[player]);
        m_shared->ledger.expectIn(record, player);
        EXPECT_TRUE(record["guideStatusMap"][lessonOf(1 - player)].isNone()) << "another one's lesson";
    }
}

// From here on in the phone's own process.
void Evening::use(int phone) {
    // Without this a stopped phone would linger for ever if the test process died.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    // The numbers copied from the parent belong to the other phones, which this one must not kill.
    m_phones = {};
    m_phone = phone;
    // Files outlive the process, so a phone that was killed finds its own saves again and none of
    // another's.
    const std::string folder = writablePath() + "phone" + std::to_string(phone) + "/";
    FileUtils::instance().createDirectory(folder);
    FileUtils::instance().setWritablePath(folder);
    std::filesystem::current_path(folder);
    server().writeSettings(folder);
    // Phone 0 goes right, the others are off by the shared error. What goes into m_shared->time is
    // free of it, so the processes can compare.
    m_clockError = phone == 0 ? 0 : m_shared->clockError;
    server().setClockError(m_clockError);
    clock_control::setNow(now() + m_clockError);
    PublisherSdk::instance().answersPayments = false;
    PublisherSdk::instance().onPayment = [this] { pay(); };
    try {
        for (;; putAway()) takeTurn();
    } catch (const testing::AssertionException&) {
        // Reported already.
    }
    die();
}

void Evening::putAway() {
    if (HasFailure()) die();
    // What the last frame has changed is saved in the next.
    director().scheduler().runTasks();
    std::fflush(nullptr);
    // Hands control back to the parent's waitpid. Everything below runs only when the next turn
    // wakes the phone.
    raise(SIGSTOP);
    breakServer("");
    // The server knows of logins on the other phone.
    if (isReplaced()) server().getAccounts().startSession("", kAccounts[m_player], kServerId);
    // Catches up on the time spent stopped: with 5000 in shared memory, an error of 60 and an own
    // clock at 4700, 360 seconds are skipped.
    skipTime(m_shared->time + m_clockError - now());
}

void Evening::takeTurn() {
    const Turn& turn = m_shared->turn;
    // Cleared at once, as this turn finishes the battle. It takes no new login and no new deed,
    // but goes on with m_deed from the turn before.
    const bool isInBattle = std::exchange(m_shared->isInBattle[m_phone], false);
    const std::string deed = isInBattle ? "ends the battle" : turn.deed ? turn.deed->name : "logs in";
    log(std::string("The evening: ") + kPhones[m_phone] + ", " + kPlayers[turn.player] + ": " + deed + ", " +
        (turn.fault ? turn.fault : "fickle") + ", " + kEnds[static_cast<int>(turn.end)]);
    if (isInBattle) return endDeed();
    enter(turn.player);
    m_isEnding = false;
    if (!turn.deed) return waitUntilNothingWaits();
    m_deed = turn.deed;
    watch(*m_deed);
    if (!attempt([this] { follow(m_deed->way); })) return goHome();
    if (turn.end == End::midBattle)
        m_shared->isInBattle[m_phone] = true;
    else
        endDeed();
}

void Evening::pay() {
    log("The evening: the player pays");
    m_shared->ledger.notePayment(m_player);
    // The ledger knows of the payment immediately, while the game hears of it after payTime,
    // possibly in a later turn.
    m_payAnswers.push_back(now() + m_shared->turn.payTime);
}

void Evening::hearOfPayment() {
    const auto due = std::ranges::find_if(m_payAnswers, [](double time) { return time <= now(); });
    if (due == m_payAnswers.end()) return;
    log("The evening: the pay screen tells of the payment");
    // Struck off before the game is told, so that the same answer cannot go out twice. One answer
    // at most is given per frame.
    m_payAnswers.erase(due);
    TovixSDKApi::nativeTovIxOnPayResult(0, "paid");
}

void Evening::enter(int player) {
    if (m_player == player) return goHome();
    chooseAccount(kPlayers[player]);
    if (m_player < 0) {
        skipPrologue();
        launch();
    } else {
        logOut();
    }
    // Set before the login, so that requests and feats during it are booked to the new player.
    // From phoneOf on, any other phone of this player counts as replaced.
    m_player = player;
    m_shared->phoneOf[player] = m_phone;
    m_shared->hasPlayed[m_phone][player] = true;
    m_isLoginFickle = !m_shared->turn.fault;
    logIn();
    waitForTown();
    m_isLoginFickle = false;
    breakServer("");
}

// A payment may arrive meanwhile, and its gifts show.
void Evening::goHome() {
    if (!attempt(Orvanta::goHome)) Orvanta::goHome();
}

void Evening::endDeed() {
    const Turn turn = m_shared->turn;
    // Relies on the order of End: killedAtResult and whatever follows it mean that the phone dies.
    const bool isKilled = turn.end >= End::killedAtResult;
    m_isEnding = true;
    m_hasEnded = false;
    if (turn.end == End::killedServed) dieOnceServed();
    breakServer(turn.fault);
    attempt([this] { follow(m_deed->deed); });
    // A report kept on the phone makes the battle count even if no request went out. noteEnd
    // ignores a second call.
    if (isReportKept()) noteEnd();
    // Another device has taken over: the game can only end.
    if (isKilled || isReplaced()) die();
    // The game stays where it is, with the fault still set. putAway lifts it when the phone wakes,
    // and the next enter leads home.
    if (turn.end == End::pocket) return;
    breakServer("");
    goHome();
}

// An alert may come before the result has shown.
bool Evening::isReportKept() const {
    const std::vector<BattleReport>& battles = WaitingBattles::getInstance()->list();
    return !battles.empty() && !battles.back().isLate && battles.back().function == m_deed->functions.front();
}

void Evening::breakServer(const char* fault) {
    // Null makes the server fickle, so that onRequest draws a fault for each request. Any string,
    // even an empty one, is set here once for all functions.
    m_isServerFickle = !fault;
    if (fault) failOnServer("*", fault);
}

void Evening::waitUntilNothingWaits() {
    constexpr int kMostLogins = 6;
    // One request follows the other.
    const float untilAllIsSent = 8 + 8 * readSetting("JOURNEY_ANSWERS", 0);
    wait(untilAllIsSent);
    // Logs in again until a round sends nothing new. Counts of 3, 5 and 5 take two logins; a count
    // of 0 takes none.
    for (int logins = 0, sent = 0; std::exchange(sent, countSent()) != countSent(); ++logins) {
        if (logins == kMostLogins) return giveUp("Something waits for ever", Place::current());
        logInAgain();
        waitForTown();
        wait(untilAllIsSent);
    }
}

int Evening::countSent() const {
    int count = 0;
    for (const char* function : kUploads) count += countCalls(function);
    for (const std::string& function : Ledger::getFunctions()) count += countCalls(function);
    return count;
}

void Evening::nextFrame() {
    constexpr double kUntilResult = 2;
    Doer::nextFrame();
    if (m_player < 0) return;
    m_shared->time = now() - m_clockError;
    hearOfPayment();
    noteFeats();
    const bool isOver = m_isEnding && GameFrame::s_pCurFrame && GameFrame::s_pCurFrame->getIsEnd();
    // Moves along until the battle is over and then stands still. A battle over at 100 is noted at
    // 102, unless its request goes out sooner.
    if (!isOver) m_overAt = now();
    if (now() < m_overAt + kUntilResult) return;
    noteEnd();
    if (m_shared->turn.end == End::killedAtResult) die();
}

// This game's own. What others have done comes with a record.
void Evening::noteFeats() {
    const auto& missions = DayMissionManager::getInstance()->m_dayMissions;
    const auto mission = missions.find("stages");
    const int kills = record().statistics_killEnemyNum;
    const int stages = mission == missions.end() ? 0 : mission->second.processCount;
    const std::int64_t recordTime = JsonParser::getRecordTime();
    // The old values are replaced before the record's time is checked. A newly loaded record with
    // 90 kills thus becomes the new base and is not booked as feats, whereas 40 growing to 43 in
    // the same record books 3.
    const int newKills = kills - std::exchange(m_kills, kills);
    const int newStages = stages - std::exchange(m_stages, stages);
    if (std::exchange(m_recordTime, recordTime) != recordTime) return;
    if (GameFrame::s_pCurFrame)
        m_shared->ledger.noteFeats(m_player, std::max(newKills, 0), std::max(newStages, 0));
    else
        m_shared->ledger.noteSweeps(m_player, std::max(newStages, 0));
}

void Evening::noteEnd() {
    // Frame, request and kept report may all tell of the same end. The first one counts, until
    // endDeed resets the mark.
    if (!std::exchange(m_hasEnded, true))
        m_shared->ledger.noteBattle(m_player, m_deed->functions.front(), m_shared->time);
}

void Evening::onRequest(const std::string& function) {
    if (m_isServerFickle || m_isLoginFickle)
        failOnServer("*", m_isServerFickle || isAskedUnseen(function) ? anyOf(kFaults) : "");
    if (Ledger::lists(function)) log("The evening: " + function + " goes out");
    if (function == kCounters)
        m_shared->ledger.noteUnmarkedKills(m_player, m_unmarkedKills = countKillsSent());
    // Also while it takes up what waits.
    if (m_isLoginFickle && isAskedUnseen(function) && happens(0.1)) die();
    if (!m_isEnding || function != m_deed->functions.front()) return;
    noteEnd();
    // Noted before dying: the battle was fought, though this request is not served.
    if (m_shared->turn.end == End::killedUnserved) die();
}

void Evening::onReply(const std::string& function, const std::string& code) {
    if (function == kCounters && isCode(code))
        m_shared->ledger.noteUnmarkedKills(m_player, -std::exchange(m_unmarkedKills, 0));
    if (!Ledger::lists(function)) return;
    log("The evening: " + function + " is answered " + code);
    if (isRefusal({code, ""})) m_shared->ledger.noteRefusal(m_player, function);
}

}  // namespace Orvanta
