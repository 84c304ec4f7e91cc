#pragma once

#include <string>
#include <vector>

#include "modes/pvp/live/IMultiPlayerMatchDelegate.h"
#include "modes/pvp/live/MultiPlayerMatchKit.h"
#include "modes/pvp/live/Protocols.h"

namespace Orvanta {

// Takes the place of the live match's session while it lives, and notes what the transport tells. Of the
// messages it hears the 95th, as its number.
class MatchListener : public IMultiPlayerMatchDelegate {
public:
    using Lines = std::vector<std::string>;

    MatchListener() {
        told.clear();
        Protocol::registerPrototype(std::make_unique<Numbered>());
        Protocols::initProtocols();
        MultiPlayerMatchKit::init(2, 2, MultiPlayerMatchKit::KitType::Bluetooth, this);
    }
    ~MatchListener() override {
        MultiPlayerMatchKit::destroy();
        Protocol::destroy();
    }

    void onHostMatch() override { told.push_back("host"); }
    void onStartMatch() override { told.push_back("joiner"); }
    void onMatchFail() override { told.push_back("failed"); }
    void onPlayerConnectMatch(int) override { told.push_back("connected"); }
    void onPlayerDisconnectMatch(int) override { told.push_back("disconnected"); }
    void onSendError() override { told.push_back("lost"); }

    static inline Lines told;

private:
    struct Numbered : Protocols::Message<Numbered, 95> {
        int number = 0;

        static void fields(auto& self, auto visit) { visit(self.number); }
        void process(int) override { told.push_back(std::to_string(number)); }
    };
};

}  // namespace Orvanta
