#pragma once

#include "record/Property.h"

namespace Orvanta {

// Prepares the platform's services once, and brings the player back to the login from anywhere.
class GameIniter {
public:
    static GameIniter* getInstance();

    // Whether the publisher may log the player in again by itself.
    PROPERTY(int, EnableRelogin, 0)
};

}  // namespace Orvanta
