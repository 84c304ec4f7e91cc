#include "server/transport/UnseenPatience.h"

#include <algorithm>

namespace Orvanta {
namespace {

// How much longer than the last one an answer may take.
constexpr int kMargin = 3;

}  // namespace

// A record is the longest answer of all: only one that comes soon shows that the line is quick again.
void UnseenPatience::noteAnswer(const std::string& function, double seconds) {
    const bool isRecord = function == "loginServer" || function == "getAllRecord";
    setSeconds(isRecord ? kMargin * seconds : std::max<double>(kMargin * seconds, m_seconds));
}

// An answer that was arriving gets the time that it needs. Who hasn't begun one by then holds the player no
// longer.
void UnseenPatience::noteSilence(double seconds, bool hasBegun) {
    if (seconds < m_seconds) return;
    setSeconds(hasBegun ? kMargin * m_seconds : std::max(kMargin * kShortest, m_seconds));
}

void UnseenPatience::setSeconds(double seconds) {
    m_seconds = static_cast<int>(std::clamp<double>(seconds, kShortest, kLongest));
}

}  // namespace Orvanta
