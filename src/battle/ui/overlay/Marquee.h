#pragma once

namespace Orvanta {

class OrvantaRichLabel;

// The strip at the top of the screen through which broadcasts scroll, the most urgent first.
class Marquee {
public:
    Marquee();
    ~Marquee();

    // Beyond 128 that wait, the least urgent is dropped.
    void push(const std::string& text, int priority);
    void updateRollText(float dt);

private:
    struct RollMessage {
        std::string text;
        int priority = 0;
        bool operator<(const RollMessage& other) const { return priority < other.priority; }
    };

    void buildStrip();
    OrvantaRichLabel* addLabel();
    // Answers whether it is on the running scene now.
    bool followScene();
    void startNext(OrvantaRichLabel& label, float x);
    void scroll(float dt);

    // A heap.
    std::vector<RollMessage> m_rollQueue;
    RefPtr<Node> m_rollStrip;
    OrvantaRichLabel* m_rollLeadLabel = nullptr;
    OrvantaRichLabel* m_rollNextLabel = nullptr;
};

}  // namespace Orvanta
