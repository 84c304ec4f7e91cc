#pragma once

namespace Orvanta {

// The forts that guilds fight for.
class FortMainScene {
public:
    static void jumpToThisScene();
};

}  // namespace Orvanta
