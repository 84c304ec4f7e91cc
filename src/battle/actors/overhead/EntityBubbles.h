#pragma once

#include "battle/actors/overhead/TalkUI.h"

namespace Orvanta {

class EntityObject;

// What a fighter says and thinks. The bubbles are its siblings, so that they keep their size, and follow it.
class EntityBubbles {
public:
    enum class Kind { thinkImage, talkImage, thinkAnim };

    explicit EntityBubbles(EntityObject& entity) : m_entity(entity) {}

    // Nothing while too many talk on the screen.
    void talk(const std::string& text);
    // Stays until it is ended.
    void show(Kind kind, const std::string& content, const Vec2& offset, const Vec2& scale);
    void end(Kind kind);
    void endAll();
    void update();

private:
    RefPtr<TalkUI>& bubbleOf(Kind kind) { return m_bubbles[static_cast<std::size_t>(kind)]; }
    bool takeTurnToTalk();
    // Towards the middle of the screen: 1 or -1.
    float talkSide() const;
    float talkOffsetX() const;
    void _updateTalkNodePos();
    void placeImageBubble(TalkUI& bubble);

    EntityObject& m_entity;
    std::array<RefPtr<TalkUI>, 3> m_bubbles;
};

}  // namespace Orvanta
