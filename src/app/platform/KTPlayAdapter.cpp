/*
 * Neither method reads its arguments or keeps state; each passes its name to NOT_BUILT.
 */
#include "app/platform/KTPlayAdapter.h"

namespace Orvanta {

void KTPlayAdapter::setHasShequBtn(bool) {
    NOT_BUILT("KTPlayAdapter::setHasShequBtn");
}

void KTPlayAdapter::loginWithGameUser(const std::string&, const std::function<void(bool)>&) {
    NOT_BUILT("KTPlayAdapter::loginWithGameUser");
}

}  // namespace Orvanta
