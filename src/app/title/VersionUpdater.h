#pragma once

#include <string>

#include "record/json/Json.h"

namespace Orvanta {

// What the server wants the game's version to be.
class VersionUpdater {
public:
    static VersionUpdater* getInstance();

    // What the reply doesn't name stays as it was.
    void load(const JsonValue& reply);
    // Asks the player to get the new version; a forced one can't be put off. False when there is none.
    bool persentUpdateViewIfNeed();

    int m_serverVersion = 0;
    bool m_needUpdate = false;
    bool m_forceUpdate = false;
    std::string m_updateURL;
    std::string m_updateNoticeText;
};

}  // namespace Orvanta
