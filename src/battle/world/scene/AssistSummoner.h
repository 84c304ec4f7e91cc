#pragma once

#include <string>

namespace Orvanta {

class EntityObject;
class GameFrame;
struct AidEntInfo;

// Calls an aid into the battle: it appears beside the player, turns to the enemies and casts one skill.
class AssistSummoner {
public:
    explicit AssistSummoner(GameFrame& frame) : m_frame(frame) {}

    // Null for an unknown aid.
    EntityObject* summonAssistEnt(int aidInstanceId);
    EntityObject* summonAssistEntByInfoId(const std::string& aidInfoId);

private:
    // `leftDistance` is how far before a player who looks to the left it stands.
    EntityObject* bringIn(const AidEntInfo& aid, float leftDistance);

    GameFrame& m_frame;
};

}  // namespace Orvanta
