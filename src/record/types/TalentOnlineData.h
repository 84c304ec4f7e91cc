#pragma once

namespace Orvanta {

struct TalentOnlineData {
    int points = 0;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    // The next node.
    int index = -1;
};

}  // namespace Orvanta
