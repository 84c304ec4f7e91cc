#pragma once

#include <string>

namespace Orvanta {

// How long the game waits for what it asks by itself. Who taps meanwhile may wait for the same, so on a quick
// line it soon gives up; on a slow one it waits as long as for anything.
class UnseenPatience {
public:
    // As for what the player asks.
    static constexpr int kLongest = 90;

    int getSeconds() const { return m_seconds; }

    // The server has answered this function after so many seconds.
    void noteAnswer(const std::string& function, double seconds);
    // What the game has asked by itself had no answer after so many seconds.
    void noteSilence(double seconds);

private:
    static constexpr int kShortest = 10;

    void setSeconds(double seconds);

    int m_seconds = kShortest;
};

}  // namespace Orvanta
