#pragma once

#include <deque>
#include <memory>
#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

enum class AnalyticsService { umeng, talkingData, dataEye, testin };

// One call to an analytics service, with its arguments in their order.
struct AnalyticsCall {
    AnalyticsService service;
    std::string name;
    ValueList arguments;
};

// The analytics services' own libraries. This class only remembers the newest 1000 calls; a phone's build
// passes them on.
class AnalyticsServices {
public:
    static AnalyticsServices& instance();
    // Null brings back one that remembers nothing yet.
    static void setInstance(std::unique_ptr<AnalyticsServices> services);
    virtual ~AnalyticsServices() = default;

    virtual void call(AnalyticsCall call);
    // Whether TalkingData keeps an account, which it does from the first sign-in on.
    virtual bool hasAccount() const { return m_hasAccount; }
    // Umeng's setting for the players of this build; empty when there is none.
    virtual std::string getOnlineParameter(const std::string& key);

    const std::deque<AnalyticsCall>& recentCalls() const { return m_calls; }

private:
    std::deque<AnalyticsCall> m_calls;
    bool m_hasAccount = false;
};

}  // namespace Orvanta
