#include "journeys/deeds/UnluckyDoer.h"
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

}  // namespace
}  // namespace Orvanta
