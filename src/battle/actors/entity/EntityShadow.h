#pragma once

namespace engine {
class Sprite;
}

namespace Orvanta {

class EntityObject;

// The shadow or halo that stays on the ground under a fighter.
class EntityShadow {
public:
    explicit EntityShadow(EntityObject& entity) : m_entity(entity) {}

    void build();
    Node* getNode() const { return m_shadowNode; }
    // As wide as the collision box.
    void fitWidth();
    void changeToHalo(bool isGreen);
    void fadeOut(float seconds);
    void update();

private:
    void showHeight(float height);

    EntityObject& m_entity;
    RefPtr<Node> m_shadowNode;
    Sprite* m_shadowSprite = nullptr;
    float m_shadowOriScale = 1;
};

}  // namespace Orvanta
