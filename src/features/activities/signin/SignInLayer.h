#pragma once

#include <optional>

#include "core/windows/ModuleUI.h"
#include "features/activities/signin/SignInCalendar.h"

namespace Orvanta {

// The daily sign-in of the older menu. A cumulative reward can be claimed only on the very day that reaches
// it.
class SignInLayer : public ModuleUI {
public:
    static SignInLayer* create() { return createObject<SignInLayer>(); }
    bool init() override;

private:
    void close();
    void onSigned();
    void _refreshRewardNode();
    void onGetWeekRewardBtnClick();

    std::optional<SignInCalendar> m_calendar;
    Node* m_rewardInfo = nullptr;
};

}  // namespace Orvanta
