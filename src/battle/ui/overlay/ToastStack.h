#pragma once

namespace Orvanta {

// Shows toasts in the middle of the running scene, one after the other; each newer one pushes the others up.
class ToastStack {
public:
    // Of those that wait, the last shows first.
    void queue(Node* toast);
    void updateTipsItem(float dt);

private:
    void _removeDoneItems();
    void show(Node& toast, Node& scene);

    RefVector<Node> m_shownToasts;
    RefVector<Node> m_pendingToasts;
    float m_toastDelay = 0;
};

}  // namespace Orvanta
