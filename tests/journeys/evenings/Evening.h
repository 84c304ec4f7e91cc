#pragma once

#include <sys/types.h>

#include <array>
#include <string>
#include <vector>

#include "journeys/deeds/Doer.h"
#include "journeys/evenings/Ledger.h"

namespace Orvanta {

// Two phones, each a whole game in a process of its own, on which the same two players log in. One is in use
// at a time; the other one lies in a pocket, with its game as it was left.
class Evening : public Doer {
public:
    enum class End {
        // The server answers again, and the player goes back to the town.
        home,
        // Put away as it is.
        pocket,
        // Put away before the battle has ended. Whoever takes this phone up again ends it.
        midBattle,
        // The phone ends the game: when the result shows, before its report arrives, and once it has.
        killedAtResult,
        killedUnserved,
        killedServed,
    };
    static constexpr std::array kEnds{"home",           "pocket",         "midBattle",
                                      "killedAtResult", "killedUnserved", "killedServed"};
    struct Turn {
        int phone = 0;
        int player = 0;
        // Null: logs in until nothing waits.
        const Deed* deed = nullptr;
        // Of the server, from the last tap on. Null: another one for each request.
        const char* fault = "";
        End end = End::home;
        // Until the pay screen tells the game of a payment.
        int payTime = 0;
    };
    static constexpr std::array kFaults{"", "silent", "cutOff", "slow", "badRange", "0001", "0002", "1001"};
    // Seconds until a payment is known: to the game by its pay screen, and to the server.
    static constexpr std::array kPayTimes{0, 0, 120, 300, 600};
    // Of the other phone, in seconds.
    static constexpr std::array kClockErrors{0, 0, 7200, -7200, 30 * 3600, -30 * 3600};
    static constexpr std::array kPlayers{"veteran", "other"};
    static constexpr std::array kPhones{"one phone", "the other phone"};

    void SetUp() override;
    void TearDown() override;

    // Both players have from the start what these need.
    void prepareFor(const std::vector<const Deed*>& deeds);
    void setClockError(double seconds) { m_shared->clockError = seconds; }
    void play(const Turn& turn);
    void letTimePass(double seconds);
    // Once all payments are known, both players log in on both phones until nothing waits there. Each battle
    // and each order has then counted once.
    void endEvening();

    void nextFrame() override;

private:
    // What all processes see.
    struct Shared {
        Turn turn;
        double time = 0;
        double clockError = 0;
        // Of each player's last login.
        std::array<int, 2> phoneOf{-1, -1};
        std::array<bool, 2> isInBattle{};
        std::array<std::array<bool, 2>, 2> hasPlayed{};
        Ledger ledger;
    };

    static std::string lessonOf(int player) { return std::string("guide_of_") + kPlayers[player]; }
    void endGameOn(int phone);

    [[noreturn]] void use(int phone);
    void putAway();
    void takeTurn();
    void pay();
    void hearOfPayment();
    void enter(int player);
    void goHome();
    void endDeed();
    bool isReportKept() const;
    void breakServer(const char* fault);
    void waitUntilNothingWaits();
    int countSent() const;
    bool isReplaced() const { return m_shared->phoneOf[m_player] != m_phone; }
    void noteFeats();
    void noteEnd();
    void onRequest(const std::string& function) override;
    void onReply(const std::string& function, const std::string& code) override;

    Shared* m_shared = nullptr;
    std::array<pid_t, 2> m_phones{};
    int m_phone = -1;
    int m_player = -1;
    double m_clockError = 0;
    const Deed* m_deed = nullptr;
    // The last steps of a deed have begun.
    bool m_isEnding = false;
    bool m_hasEnded = false;
    bool m_isServerFickle = false;
    bool m_isLoginFickle = false;
    int m_kills = 0;
    int m_unmarkedKills = 0;
    int m_stages = 0;
    std::int64_t m_recordTime = 0;
    // In the last frame in which no battle was over.
    double m_overAt = 0;
    // When the pay screens answer.
    std::vector<double> m_payAnswers;
};

}  // namespace Orvanta
