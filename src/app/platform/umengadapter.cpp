#include "app/platform/umengadapter.h"

namespace Orvanta::umengadapter {

void setUserLevel(int) {
    NOT_BUILT("umengadapter::setUserLevel");
}

void logEventAttribs(const char*, const std::map<std::string, std::string>&) {
    NOT_BUILT("umengadapter::logEventAttribs");
}

void logEvent(const char*, const char*) {
    NOT_BUILT("umengadapter::logEvent");
}

void logEventCount(const char*, int) {
    NOT_BUILT("umengadapter::logEventCount");
}

void pushPage(const std::string&) {
    NOT_BUILT("umengadapter::pushPage");
}

void popPage(const std::string&) {
    NOT_BUILT("umengadapter::popPage");
}

void buy(const char*, int, double, const char*, const char*, const char*) {
    NOT_BUILT("umengadapter::buy");
}

void use(const char*, int, double) {
    NOT_BUILT("umengadapter::use");
}

void bonus(double, int) {
    NOT_BUILT("umengadapter::bonus");
}

void td_bouns(const char*, double) {
    NOT_BUILT("umengadapter::td_bouns");
}

void dc_coin_gain(const char*, const char*, long, long) {
    NOT_BUILT("umengadapter::dc_coin_gain");
}

void dc_coin_lost(const char*, const char*, long, long) {
    NOT_BUILT("umengadapter::dc_coin_lost");
}

void payEx(const std::string&, double, int, double) {
    NOT_BUILT("umengadapter::payEx");
}

}  // namespace Orvanta::umengadapter
