#pragma once

#include <functional>

namespace engine {
class Sprite;
}

namespace Orvanta {

// Counts seconds down to 0 in large digits that come and go.
class TimeCountBackItem : public Node {
public:
    // Hears each second when its digit has gone. Without a listener the count stands still.
    using TickCallback = std::function<void(TimeCountBackItem* item, float seconds)>;

    static TimeCountBackItem* create(TickCallback tickCallback, float seconds);
    using Node::init;
    bool init(TickCallback tickCallback, float seconds);

    // From the start, or from where it was stopped.
    void beginCountBack(bool resume);
    void stopCountback();
    // Shows the second that is running, or goes on to the next one at once.
    void nextSecond(bool showCurrent);

private:
    void showDigit(int digit);
    void finishSecond();
    void tick(int second);

    Sprite* m_digit = nullptr;
    float m_startSeconds = 0;
    int m_remaining = 0;
    bool m_isCounting = false;
    TickCallback m_tickCallback;
};

}  // namespace Orvanta
