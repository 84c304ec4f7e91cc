/*
 * Defines the role events as free functions without state; both logTovixRoleCreate overloads go by
 * the same name.
 */
#include "app/platform/PublisherRoleData.h"

namespace Orvanta {

void logTovixRoleCreate() {
    NOT_BUILT("logTovixRoleCreate");
}

void logTovixRoleCreate(const std::string&, int) {
    NOT_BUILT("logTovixRoleCreate");
}

void logTovixRoleLevel() {
    NOT_BUILT("logTovixRoleLevel");
}

}  // namespace Orvanta
