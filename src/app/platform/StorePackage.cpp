/*
 * Holds a single free function that takes no arguments and keeps no state here.
 */
#include "app/platform/StorePackage.h"

namespace Orvanta {

std::string getASOPackageEndfix() {
    return NOT_BUILT("getASOPackageEndfix");
}

}  // namespace Orvanta
