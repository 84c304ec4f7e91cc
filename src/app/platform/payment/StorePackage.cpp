/*
 * Holds two texts for the whole program, both empty until set. The getters return references, so a
 * kept one shows later changes.
 */
#include "app/platform/payment/StorePackage.h"

namespace Orvanta {
namespace {

std::string s_prefix;
std::string s_endfix;

}  // namespace

void setASOPackagePrefix(const std::string& prefix) {
    s_prefix = prefix;
}

const std::string& getASOPackagePrefix() {
    return s_prefix;
}

void setASOPackageEndfix(const std::string& endfix) {
    s_endfix = endfix;
}

const std::string& getASOPackageEndfix() {
    return s_endfix;
}

}  // namespace Orvanta
