#pragma once

namespace Orvanta {

// A few words over somebody's head, which go after their time. Each that ends leaves room for another talker.
class TalkBubble : public Node {
public:
    // A negative scale turns it to the left.
    static TalkBubble* create(const std::string& textKey, float duration, float scale) {
        return createObject<TalkBubble>(textKey, duration, scale);
    }
    using Node::init;
    bool init(const std::string& textKey, float duration, float scale);

    void turn(float scale);
    void cleanup() override;

private:
    Node* m_background = nullptr;
    Node* m_label = nullptr;
    bool m_isOver = false;
};

}  // namespace Orvanta
