#include "app/platform/umengadapter.h"

namespace Orvanta::umengadapter {

void setUserLevel(int) {
    NOT_BUILT("umengadapter::setUserLevel");
}

void logEventAttribs(const char*, const std::map<std::string, std::string>&) {
    NOT_BUILT("umengadapter::logEventAttribs");
}

}  // namespace Orvanta::umengadapter
