#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "player/money/Payment.h"

namespace Orvanta {

struct ServerReply;

// Knows how far the player's record can be trusted, and alone asks for another one in play. One that may be
// old comes when the player stands still: on each new day of the server, and when the phone has slept.
class RecordWatch : public Singleton<RecordWatch> {
public:
    struct Answer {
        // Empty when none came.
        std::string record;
        // An answer was lost, and it doesn't say what the player saw.
        bool isNews = false;
    };
    using Listener = std::function<void(const Answer&)>;

    // A login has just brought the record.
    void start();
    // The player has left the game: nobody waits for a record.
    void stop();

    // The server may know more.
    void noteOld() { m_isOld = true; }
    // The phone has slept, or a new day has begun.
    void noteSleep();
    // A request that changes the player got no answer. The next one must ask first.
    void noteUnheard();
    // So it must when the game's record says what the server has refused, or lacks what it has.
    void noteWrong();
    bool isUnheard() const { return m_unheard.has_value(); }
    // It says what the server's does.
    bool isSure() const { return !m_isOld && !m_hasSlept && !isUnheard(); }
    // Looks in the next record, whatever brings it, whether a deed that was unheard is to be counted.
    using Count = std::function<void(const std::string& record)>;
    void noteUncounted(const Count& count);
    // The record has come. What the player has less in it is the price of what was unheard. That is counted
    // by what this returns, once all that waits is on the record.
    Count settle();

    // The player stands still, and nothing is under way.
    bool mayAsk() const;
    // Takes the record, or tells that none came in time.
    void ask(const Listener& done);
    bool isAsking() const { return m_isAsking; }
    // Why the last one that was asked for hasn't come: nobody answers, or the server is in trouble.
    const std::string& getFailure() const { return m_failure; }
    // The record that is under way may know nothing of this one.
    void noteRequest() { m_isCrossed = true; }
    // So may it of this deed; or it has what the answer is going to add.
    void noteDeed() { m_isOvertaken = m_isDeedOnItsWay = true; }
    bool isDeedOnItsWay() const { return m_isDeedOnItsWay; }
    // Before it is read.
    void noteAnswerToDeed();
    int getCopperBeforeAnswer() const { return m_copperBeforeAnswer; }
    // What was asked before any news may be from before it: each answer to a deed, each record in play, and
    // each final value that is told.
    void noteNews() { ++m_news; }
    int countNews() const { return m_news; }

private:
    struct Unheard {
        std::string player;
        UncountedSpending price;
        std::vector<Count> counts;
        bool isAnswerLost = false;
    };

    void tick();
    void noteTime();
    void findMidnights();
    void noteFreshRecord();
    void post();
    // Those who wait hear that none has come in time.
    void letGo();
    void take(const ServerReply& reply);
    void show(bool hasChanged);

    // The midnight before the record came.
    std::int64_t m_day = 0;
    // Those around the last frame.
    std::int64_t m_today = 0;
    std::int64_t m_tomorrow = 0;
    // As the server tells it: it may stand in another time zone.
    std::int64_t m_dayEnd = 0;
    double m_lastTick = 0;
    double m_nextTry = 0;
    double m_holdsTapsUntil = 0;
    bool m_isOld = false;
    // Or a new day has begun: windows show what was.
    bool m_hasSlept = false;
    std::optional<Unheard> m_unheard;
    bool m_isAsking = false;
    std::string m_failure;
    // Only the latest question counts.
    int m_question = 0;
    bool m_isCrossed = false;
    // The phone has slept, or a new day has begun, since the last question.
    bool m_isFromBefore = false;
    bool m_isOvertaken = false;
    bool m_isDeedOnItsWay = false;
    int m_copperBeforeAnswer = 0;
    int m_news = 0;
    // An overtaken one has come, and the next waits for the deed's answer.
    bool m_isPutOff = false;
    std::vector<Listener> m_listeners;
    double m_waitsUntil = 0;
};

}  // namespace Orvanta
