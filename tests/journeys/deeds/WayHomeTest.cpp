#include "app/title/LoadingCoverScene.h"
#include "config/LocaleManager.h"
#include "journeys/deeds/UnluckyDoer.h"
#include "journeys/support/Agreement.h"
#include "server/pending/WaitingChanges.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// After so many hours in the window in which the deed is done.
struct Outage {
    const Deed* deed;
    const char* fault;
    int hoursLater;

    friend void PrintTo(const Outage& outage, std::ostream* out) { *out << outage.deed->name; }
};

std::vector<Outage> chooseOutages() {
    std::vector<Outage> outages;
    for (const Deed* deed : Deeds::choose("ShakesMoneyTree"))
        for (const char* fault : {"1001", "0002", "silent", "unreachable"})
            for (const int hours : {0, 7, 25})
                if (readSetting("ALL", 0) || hours == 25) outages.push_back({deed, fault, hours});
    return outages;
}

std::string nameOutage(const testing::TestParamInfo<Outage>& info) {
    const auto& [deed, fault, hours] = info.param;
    return deed->name + "_home_" + fault + "_" + std::to_string(hours) + "h";
}

class WayHome : public UnluckyDoer, public testing::WithParamInterface<Outage> {};

TEST_P(WayHome, IsFoundThoughTheServerFailsForGood) {
    const auto& [deed, fault, hoursLater] = GetParam();
    approach(*deed);
    if (fault == std::string("unreachable"))
        setReachable(false);
    else
        failOnServer("*", fault);
    skipTime(hoursLater * 3600);
    wait(2);
    attempt([&] { follow(deed->deed); });
    wait(2);
    turnHome();
}

INSTANTIATE_TEST_SUITE_P(Deeds, WayHome, testing::ValuesIn(chooseOutages()), nameOutage);

class ForgottenLogin : public UnluckyDoer, public testing::WithParamInterface<const Deed*> {};

// By a server that was started anew. Also the end of a battle counts then.
TEST_P(ForgottenLogin, IsMadeAgainFromTheAlert) {
    const Deed& deed = *GetParam();
    approach(deed);
    failOnServer("*", "1008");
    attempt([&] { follow(deed.deed); });
    wait(2);
    // Until something else is asked for.
    if (!WaitingChanges::getInstance()->list().empty()) return;
    EXPECT_TRUE(sees(localized("NetworkError_1008")));
    // What is asked again each second may take a tap.
    for (int taps = 0; taps < 3 && isShown("Confirm"); ++taps) tap("Confirm");
    failOnServer("*", "");
    waitUntil([] { return LoadingCoverScene::getCurrent(); });
    logIn();
    turnHome();
    expectAgreementWithServer();
    if (deed.endsBattle()) EXPECT_EQ(countChanges(deed.functions.front()), 1);
}

INSTANTIATE_TEST_SUITE_P(Deeds, ForgottenLogin, testing::ValuesIn(Deeds::choose("WinsStage")),
                         [](const auto& row) { return row.param->name; });

}  // namespace
}  // namespace Orvanta
