#pragma once

#include <functional>

namespace engine {
class Sprite;
}

namespace Orvanta {

// Counts seconds down to 0 in large digits that come and go.
class TimeCountBackItem : public Node {
public:
    // Hears each second when its digit has gone.
    using TickCallback = std::function<void(TimeCountBackItem* item, float seconds)>;

    static TimeCountBackItem* create(TickCallback tickCallback, float seconds);
    using Node::init;
    bool init(TickCallback tickCallback, float seconds);

    // From the start, or from where it was stopped.
    void beginCountBack(bool resume);
    void stopCountback();

private:
    void nextSecond();
    void showDigit(int digit);
    void finishSecond();

    Sprite* m_digit = nullptr;
    float m_startSeconds = 0;
    int m_remaining = 0;
    TickCallback m_tickCallback;
};

}  // namespace Orvanta
