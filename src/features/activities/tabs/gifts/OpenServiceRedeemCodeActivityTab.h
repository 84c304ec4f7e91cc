#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace engine {
class TextField;
}  // namespace engine

namespace Orvanta {

// Takes a code, for which the server gives a gift.
class OpenServiceRedeemCodeActivityTab : public ActivityTab {
public:
    static OpenServiceRedeemCodeActivityTab* create(const ActivityInfo* activity) {
        return createObject<OpenServiceRedeemCodeActivityTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    bool showsRecord() const override { return false; }
    void onBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override { endClaim(step, isOk, text); }

private:
    TextField* m_codeField = nullptr;
};

}  // namespace Orvanta
