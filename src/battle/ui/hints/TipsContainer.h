#pragma once

#include "engine/scene/Layer.h"

namespace Orvanta {

// The column of tips at the battle's left edge. Tips leave one at a time.
class TipsContainer : public Layer {
public:
    static TipsContainer* create() { return createObject<TipsContainer>(); }

    // The height is from now on the distance between all tips.
    void addTipsNode(Node* node, float height, bool animated);
    // Null only goes on with those that wait.
    void removeTipsNode(Node* node);
    void removeTipsNodeImmediately(Node* node);
    void removeAll();
    void resetPosByAction();
    void resetPosImmediately();

    // The battle calls it, and it calls the tips: none of them is scheduled.
    void update(float dt) override;

private:
    float placeOf(std::size_t index) const { return -static_cast<float>(index) * m_tipSpacing; }
    void playArrival(Node& node);
    void removeAction(Node* node);

    RefVector<Node> m_shownTips;
    RefVector<Node> m_removeQueue;
    bool m_isRemoving = false;
    float m_tipSpacing = 0;
};

}  // namespace Orvanta
