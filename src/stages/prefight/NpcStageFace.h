#pragma once

#include <functional>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

struct SimpleInfo;

// The stage window's face for a stage that the player fights with its own character: who it is, and why.
class NpcStageFace : public Node {
public:
    using Action = std::function<void()>;

    static NpcStageFace* create(const Action& fight, const Action& close) {
        return createObject<NpcStageFace>(fight, close);
    }
    using Node::init;
    bool init(const Action& fight, const Action& close);

    void show(const SimpleInfo& stage);

private:
    Sprite* m_title = nullptr;
    Sprite* m_image = nullptr;
    Node* m_words = nullptr;
    Label* m_description = nullptr;
    Label* m_speaker = nullptr;
    Vec2 m_wordsHome;
};

}  // namespace Orvanta
