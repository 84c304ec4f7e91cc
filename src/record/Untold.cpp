#include "record/Untold.h"

#include <algorithm>
#include <map>

namespace Orvanta {
namespace {

struct Telling {
    int moment = 0;
    int request = 0;
};

std::map<std::string, Telling> s_latest;
int s_moment = 0;
int s_answered = 0;

}  // namespace

void noteTold(const std::string& total) {
    s_latest[total] = {++s_moment, s_answered};
}

void noteAnswerTo(int request) {
    s_answered = request;
}

Untold::Untold(std::vector<std::string> totals) : m_totals(std::move(totals)), m_moment(s_moment) {
    m_totals.emplace_back(kWholeRecord);
}

Untold::operator bool() const {
    return std::ranges::none_of(m_totals, [this](const std::string& total) {
        const Telling latest = s_latest[total];
        return latest.moment > m_moment && latest.request >= s_answered;
    });
}

}  // namespace Orvanta
