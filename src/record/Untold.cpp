#include "record/Untold.h"

#include <map>

namespace Orvanta {
namespace {

std::map<std::string, int> s_timesTold;

int countTold(const std::vector<std::string>& totals) {
    int count = 0;
    for (const std::string& total : totals) count += s_timesTold[total];
    return count;
}

}  // namespace

void noteTold(const std::string& total) {
    ++s_timesTold[total];
}

Untold::Untold(std::vector<std::string> totals)
    : m_totals(std::move(totals)), m_timesTold(countTold(m_totals)) {}

Untold::operator bool() const {
    return countTold(m_totals) == m_timesTold;
}

}  // namespace Orvanta
