/*
 * Hands out one shared instance, built on the first call.
 */
#include "app/GameIniter.h"

namespace Orvanta {

GameIniter* GameIniter::getInstance() {
    static GameIniter instance;
    return &instance;
}

}  // namespace Orvanta
