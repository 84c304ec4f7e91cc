#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// The friendship sets that a character belongs to.
class CharFriendshipPersentLayer : public ModuleUI {
public:
    // The town opens the named window again when the player comes back from looking for fragments.
    static void persentLayer(const std::string& characterId, const std::string& returnName);
    static CharFriendshipPersentLayer* create() { return createObject<CharFriendshipPersentLayer>(); }
    bool init() override;
    void setCharId(const std::string& characterId, const std::string& returnName);

private:
    ListView* m_list = nullptr;
};

}  // namespace Orvanta
