/*
 * Each page function sends its own fixed event name through logEventWithCommonParams, with no
 * extra parameters and the caller's window as the source.
 */
#include "app/platform/PageEvents.h"

namespace Orvanta {

void logEventWithCommonParams(const std::string&, const std::map<std::string, std::string>&,
                              const std::string&) {
    NOT_BUILT("logEventWithCommonParams");
}

void logEnterBuyGoldPage(const std::string& from) {
    logEventWithCommonParams("Page_goldPay", {}, from);
}

void logEnterBuyCopperPage(const std::string& from) {
    logEventWithCommonParams("Page_copperPay", {}, from);
}

void logEnterSpRaidPage(const std::string& from) {
    logEventWithCommonParams("Page_spRaid", {}, from);
}

}  // namespace Orvanta
