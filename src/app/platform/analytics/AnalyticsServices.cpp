/*
 * Keeps the process's AnalyticsServices, built on first use unless setInstance has supplied one,
 * and a bounded queue of the calls made to it.
 */
#include "app/platform/analytics/AnalyticsServices.h"

namespace Orvanta {
namespace {

constexpr std::size_t kKeptCalls = 1000;

std::unique_ptr<AnalyticsServices> s_instance;

}  // namespace

AnalyticsServices& AnalyticsServices::instance() {
    if (!s_instance) s_instance = std::make_unique<AnalyticsServices>();
    return *s_instance;
}

void AnalyticsServices::setInstance(std::unique_ptr<AnalyticsServices> services) {
    s_instance = std::move(services);
}

void AnalyticsServices::call(AnalyticsCall call) {
    // Must look at the call before the move below empties it. The flag outlasts the queue: it
    // stays set after the setAccount call has been dropped.
    if (call.service == AnalyticsService::talkingData && call.name == "setAccount") m_hasAccount = true;
    m_calls.push_back(std::move(call));
    // Call 1001 pushes out the first.
    if (m_calls.size() > kKeptCalls) m_calls.pop_front();
}

std::string AnalyticsServices::getOnlineParameter(const std::string&) {
    return "";
}

}  // namespace Orvanta
