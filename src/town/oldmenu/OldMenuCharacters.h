#pragma once

#include <vector>

#include "engine/scene/Node.h"

namespace Orvanta {

class EntityObject;

// The player's first two characters, who stand in the older menu and talk.
class OldMenuCharacters {
public:
    explicit OldMenuCharacters(Node& ground) : m_ground(ground) {}

    void refresh();
    void update(float dt);

private:
    void talk(EntityObject& speaker) const;

    Node& m_ground;
    // The ground's places own them.
    std::vector<EntityObject*> m_figures;
    float m_silence = 0;
    float m_longestSilence = 3;
};

}  // namespace Orvanta
