#pragma once

#include "app/platform/channels/ThirdPlugin.h"

namespace Orvanta {

// A channel that sells through the phone's store.
class ThirdPluginZULK : public ThirdPlugin {
public:
    bool init() override;
    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) override;
    bool checkUpdate(const UpdateAnswer&) override { return false; }
    std::string getChannelId() override { return "zulk"; }
};

}  // namespace Orvanta
