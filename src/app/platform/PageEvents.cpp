#include "app/platform/PageEvents.h"

namespace Orvanta {

void logEventWithCommonParams(const std::string&, const std::map<std::string, std::string>&,
                              const std::string&) {
    NOT_BUILT("logEventWithCommonParams");
}

}  // namespace Orvanta
