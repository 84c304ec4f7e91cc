#pragma once

#include <string>

namespace Orvanta {

// The items that the game itself must know, by the id that the configuration gives them.
class AppointConfigId {
public:
    static const std::string& getSpeakerItemId();
    static const std::string& getSweepItemId();
    static const std::string& delete_getWorldBossInspireItemId();
    static const std::string& delete_getGuildBossInspireItemId();
    static const std::string& getExpScrollItemId();
};

}  // namespace Orvanta
