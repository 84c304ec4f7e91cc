#pragma once

#include "core/base/LockClick.h"

namespace Orvanta {

class GameFrame;

// The black bars that take the controls' place during a drama, and the button that skips it.
class MovieCover {
public:
    // Of an action of the frame that will bring the bars; their removal ends it.
    static constexpr int kLateCoverTag = 999996;

    explicit MovieCover(GameFrame& frame) : m_frame(frame) {}

    void add(float seconds);
    void remove(float seconds);
    void restoreControls();
    void addSkipButton();
    void removeSkipButton();

private:
    Node* addBar(float y, float way, float seconds);

    GameFrame& m_frame;
    // All null while there is no cover.
    Node* m_layer = nullptr;
    Node* m_top = nullptr;
    Node* m_bottom = nullptr;
    LockClick m_skipLock;
};

}  // namespace Orvanta
