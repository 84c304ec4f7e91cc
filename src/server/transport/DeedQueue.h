#pragma once

#include <functional>
#include <memory>

namespace Orvanta {

// Requests that change the player go to the server one at a time. Meanwhile the player can tap nothing, and
// what a finger holds is let go, so that no hasty one spends or claims twice.
class DeedQueue {
public:
    // One deed's time with the server. The handler of its reply holds it, and it ends with that handler,
    // whatever the reply says.
    class Turn {
    public:
        Turn();
        ~Turn();
        Turn(const Turn&) = delete;
        Turn& operator=(const Turn&) = delete;
        // Whoever hears of it may begin the next one. False when the player has left the game: nobody hears.
        bool noteAnswer();
        bool isAnswered() const { return m_isAnswered; }

    private:
        bool m_isAnswered = false;
    };
    using Send = std::function<void(const std::shared_ptr<Turn>&)>;

    // Sends it now, or when those before it have ended.
    static void begin(const Send& send);
    // Whether one waits for its answer. Managers refuse a second one then, whoever asks.
    static bool isBusy();
    // Nobody waits for them any more.
    static void forgetAll();
};

}  // namespace Orvanta
