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

void UnseenPatience::noteSilence(double seconds) {
    if (seconds >= m_seconds) setSeconds(kMargin * m_seconds);
}

void UnseenPatience::setSeconds(double seconds) {
    m_seconds = static_cast<int>(std::clamp<double>(seconds, kShortest, kLongest));
}

}  // namespace Orvanta
