#include "core/windows/AlertViewUI.h"
#include "journeys/pvp/TwoProcesses.h"
#include "journeys/support/Chance.h"
#include "modes/pvp/live/BluetoothMultiPlayerMatchImp.h"
#include "modes/pvp/live/PvpResultUI.h"
#include "support/chooseSeeds.h"
#include "testing/phone/answerJava.h"

using namespace Orvanta;

namespace {

using Service = BluetoothMultiPlayerMatchImp;

// The players do as they like, their phones sleep, and the line between them stalls and breaks. All of it
// goes by beats, so that each seed takes the same course.
class RestlessMatches : public TwoProcesses {
protected:
    void SetUp() override {
        TwoProcesses::SetUp();
        const JavaClass service = JavaClass::ofApp("BluetoothMatchService");
        answerJava(service, "hostMatch", "()V", [this](const JavaArguments&) { m_own.isSearching = true; });
        answerJava(service, "_stop", "()V", [this](const JavaArguments&) { hangUp(); });
        answerJava(service, "write", "([B)V", [this](const JavaArguments& given) {
            const auto& bytes = std::get<JavaBytes>(given[0]);
            m_written.insert(m_written.end(), bytes.begin(), bytes.end());
        });
        enterAs("veteran");
        waitForTown();
        m_isInStep = true;
    }

    void playToTheTown(unsigned seed) {
        constexpr float kLongestMatch = 600;
        chance.seed(2 * seed + isFirst());
        m_own = {.meetings = m_own.meetings};
        m_wasMatched = m_areBothHome = false;
        meet();
        for (const double limit = uptime() + kLongestMatch; !m_areBothHome;) {
            if (uptime() > limit) giveUp("The match doesn't end", Place::current());
            if (happens(600)) sleepFor(draw(happens(3) ? 2000 : 300));
            if (happens(1500)) hangUp();
            if (happens(1000)) m_stall = draw(500);
            if (happens(8)) act();
            nextFrame();
            m_own.isHome = m_wasMatched && isHome();
        }
        meet();
    }

    void expectResultsToAgree() {
        for (int turn = 0; turn < kMostTurns; ++turn) {
            const Result own = m_own.results[turn], other = m_other.results[turn];
            if (own == Result::none || other == Result::none) continue;
            EXPECT_EQ(own == Result::won, other == Result::lost) << "turn " << turn;
            EXPECT_EQ(own == Result::lost, other == Result::won) << "turn " << turn;
        }
    }

    void nextFrame() override {
        if (m_isInStep) passBeat();
        TwoProcesses::nextFrame();
        if (m_isInStep) noteResult();
    }

private:
    static constexpr int kMostTurns = 20;
    // `none` when the match broke off first.
    enum class Result { none, won, lost, draw };

    struct Beat {
        int meetings = 0;
        bool isSearching = false;
        bool hasHungUp = false;
        bool isHome = false;
        std::array<Result, kMostTurns> results{};
        std::size_t bytesWritten = 0;
    };

    // Once in so many times.
    bool happens(int times) { return draw(times) == 0; }

    void meet() {
        ++m_own.meetings;
        do nextFrame();
        while (m_other.meetings < m_own.meetings);
    }

    static bool isHome() {
        return !GameFrame::s_pCurFrame && !topWindow() && match().getState() == State::Idle &&
               director().events().areTouchesEnabled();
    }

    void sleepFor(int beats) {
        director().stopAnimation();
        for (; beats > 0; --beats) {
            clock_control::advance(kJourneyFrame);
            passBeat();
        }
        director().startAnimation();
    }

    void passBeat() {
        m_own.bytesWritten = m_written.size();
        const Beat sent = m_own;
        if (!swapBeats(m_own, m_other)) giveUp("The other game has ended", Place::current());
        send(m_line, m_written.data(), m_written.size(), MSG_NOSIGNAL);
        JavaBytes bytes(m_other.bytesWritten);
        if (!bytes.empty()) recv(m_line, bytes.data(), bytes.size(), MSG_WAITALL);
        m_written.clear();
        m_own.hasHungUp = false;
        m_areBothHome |= sent.isHome && m_other.isHome;

        if (!bytes.empty()) m_arrivals.push_back(bytes);
        if (m_other.hasHungUp) m_arrivals.emplace_back();
        m_stall = std::max(m_stall - 1, 0);
        if (m_stall == 0) deliver();
        search(sent.isSearching && m_other.isSearching);
    }

    // No bytes: the other one has hung up.
    void deliver() {
        for (const JavaBytes& bytes : std::exchange(m_arrivals, {})) {
            if (!m_isConnected) continue;
            if (!bytes.empty()) {
                Service::nativeReadMessage(bytes, static_cast<int>(bytes.size()));
            } else {
                m_isConnected = false;
                Service::nativeConnectionLost();
            }
        }
    }

    void search(bool hasFound) {
        constexpr int kPatienceInBeats = 900;
        m_beatsOfSearch = m_own.isSearching ? m_beatsOfSearch + 1 : 0;
        if (hasFound) {
            m_own.isSearching = false;
            m_isConnected = m_wasMatched = true;
            m_stall = 0;
            m_arrivals.clear();
            Service::nativeStartMatch(isFirst() == (m_own.meetings % 4 == 1));
        } else if (m_beatsOfSearch > kPatienceInBeats) {
            hangUp();
        }
    }

    void hangUp() {
        if (std::exchange(m_own.isSearching, false)) Service::nativeMatchFailed();
        if (!std::exchange(m_isConnected, false)) return;
        m_own.hasHungUp = true;
        // The host's word can't reach it any more.
        if (m_lastState == State::Finished && !match().isHost() && m_stall > 0)
            m_own.results.at(m_turn) = Result::none;
        Service::nativeConnectionLost();
    }

    void noteResult() {
        const State state = match().getState();
        const bool isNew = std::exchange(m_lastState, state) != state;
        if (state == State::Matching) m_turn = -1;
        // A phone may sleep through the whole fight, but not through the loading.
        if (state == State::Loading && isNew) {
            ++m_turn;
            m_wins = match().getWinCount();
            m_losses = match().getLoseCount();
        }
        // Or the fight would be too long.
        if (state == State::Fighting && isNew && match().isHost())
            for (EntityObject* fighter : {&hero(), &rival()})
                fighter->setCurHp(static_cast<float>(20 + draw(200)));
        if (state == State::Finished)
            m_own.results.at(m_turn) = match().getWinCount() > m_wins      ? Result::won
                                       : match().getLoseCount() > m_losses ? Result::lost
                                                                           : Result::draw;
    }

    // What it sees now may be gone before the finger is down.
    bool tryTap(const Target& target) {
        if (!isShown(target) || !director().events().areTouchesEnabled()) return false;
        touchAt(Screen::middleOf(*Screen::find(target)));
        lift();
        return true;
    }

    void act() {
        if (topWindow<AlertViewUI>())
            tryTap("OK") || tryTap(happens(2) ? "Accept" : "Refuse");
        else if (topWindow<PvpPreUI>())
            tryTap(happens(60) ? "btnClose" : "readyBtn");
        else if (topWindow<PvpResultUI>())
            tryTap(happens(2) ? "againBtn" : "exitBtn");
        else if (match().isGameStarted() && isShown("AttackBtn"))
            fight();
        else if (isHome() && !m_wasMatched && !match().isSearching())
            tryTap("liveMatchBtn");
    }

    void fight() {
        constexpr float kReach = 130;
        if (match().isHost() && happens(100)) {
            for (EntityObject* fighter : {&hero(), &rival()})
                if (!happens(4)) fighter->hurtByDamange(1e6f, true);
            return;
        }
        const float way = rival().getPositionX() - hero().getPositionX();
        if (std::abs(way) < kReach) {
            constexpr std::array kButtons{"AttackBtn", "AttackBtn", "SkillBtn_1/btn", "SkillBtn_2/btn",
                                          "JumpBtn"};
            tryTap(kButtons[draw(kButtons.size())]);
            return;
        }
        touchAt(Screen::middleOf(*Screen::find(way < 0 ? "leftArrow" : "rightArrow")));
        for (int frames = draw(30); frames > 0; --frames) nextFrame();
        lift();
    }

    Beat m_own;
    Beat m_other;
    bool m_areBothHome = false;

    // The line.
    JavaBytes m_written;
    std::vector<JavaBytes> m_arrivals;
    bool m_isConnected = false;
    bool m_wasMatched = false;
    int m_beatsOfSearch = 0;
    // Beats until something arrives again.
    int m_stall = 0;

    // The match, as this phone shows it.
    State m_lastState = State::Idle;
    int m_turn = -1;
    int m_wins = 0;
    int m_losses = 0;
};

TEST_F(RestlessMatches, EndInTheTownWithResultsThatAgree) {
    for (const int seed : chooseSeeds(5)) {
        if (HasFailure()) break;
        SCOPED_TRACE(seed);
        playToTheTown(seed);
        expectResultsToAgree();
    }
}

}  // namespace
