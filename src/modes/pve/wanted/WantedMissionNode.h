#pragma once

#include <functional>

#include "record/types/WantedData.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// The card of a wanted mission: open, or done and counting down until it comes again.
class WantedMissionNode : public Node {
public:
    static WantedMissionNode* create(const WantedData& mission) {
        return createObject<WantedMissionNode>(mission);
    }
    using Node::init;
    bool init(const WantedData& mission);
    void refreshInfoByData(const WantedData& mission);
    Size getCardSize() const;

    // The countdown has ended.
    std::function<void()> m_refreshCallback;

private:
    void showVipNeed();
    void showDescription();
    void showTimeLeft(int seconds);
    void enter();

    WantedData m_mission;
    Node* m_card = nullptr;
    Sprite* m_background = nullptr;
    ButtonWithLabel* m_enterButton = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    Node* m_doneMark = nullptr;
    Node* m_vipLight = nullptr;
    bool m_isCountingDown = false;
};

}  // namespace Orvanta
