#pragma once

#include <string>

namespace Orvanta {

class EntityObject;
class GameFrame;

// What the figures of a drama say: a line at the bottom with a bubble at the speaker, or a window with the
// speaker's portrait. Each replaces the one before.
class BattleTalks {
public:
    struct Portrait {
        std::string armatureFile;
        Vec2 position;
        Vec2 scale{1, 1};
        std::string animation;
        int frame = 0;
        bool fromRight = false;
    };

    explicit BattleTalks(GameFrame& frame) : m_frame(frame) {}

    void dramaTalk(const std::string& speakerName, const std::string& text);
    void endDramaTalk();
    // The bubble follows its speaker.
    void _updateTalkArm();

    void interactionTalk(const std::string& text, const Color3B& color, const Portrait& speaker);
    void setInteractionTalkFace(const std::string& animation, int frame);
    void endInteractionTalk();

private:
    Node& replaceNode(const char* name);
    void placeBubble(Node& bubble, const EntityObject& speaker, const Vec2& offset) const;

    GameFrame& m_frame;
    std::string m_dramaTalkSpeaker;
};

}  // namespace Orvanta
