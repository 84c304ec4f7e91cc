#pragma once

#include <cstdint>
#include <string>

#include "core/windows/TapShield.h"
#include "core/windows/UnseenWindows.h"
#include "engine/scene/Node.h"

namespace Orvanta {

class WaitSpinner;

// Lies over every scene while the player has to wait: seen for windows at once, for requests after a while.
// Windows wait by a `ScreenWait`.
class WebServerWaitUI : public Node {
public:
    static WebServerWaitUI* getUI();
    static void destroy();
    bool init() override;

    // Each "show" counts one more, each "hide" one less. The delay holds for all requests under way.
    void showForWeb(float delay);
    void hideForWeb();
    void showForUI();
    void hideForUI();
    // Something went wrong that the player must see.
    void endAllForUI();
    // Grows each time that all waits for windows are ended: one that began before has nothing left to hide.
    static int getRound() { return s_round; }
    // Nobody waits any more, for whatever.
    void forgetAll();
    // Takes all taps from now on, unseen until the delay of the requests is over.
    void holdTaps(bool isHolding);
    // The same, but a tap that came before the player could see the wait is made when it ends.
    void postponeTaps(bool isPostponing);
    // While the channel brings a new version; neither time nor an alert ends this wait.
    void setWaitsForUpdate(bool isWaiting);
    int getRequestCount() const { return m_webCount + m_uiCount + (m_waitsForUpdate ? 1 : 0); }

private:
    void tick(float seconds);
    void endForgottenWaits(float seconds);
    void _checkShow();
    std::string chooseText() const;

    static inline int s_round = 0;

    WaitSpinner* m_spinner = nullptr;
    float m_webDelay = 1;
    int m_webCount = 0;
    float m_uiDelay = 0.65f;
    int m_uiCount = 0;
    bool m_waitsForUpdate = false;
    TapShield m_shield;
    UnseenWindows m_unseenWindows;
    // Of waits for windows, without a request.
    float m_idleSeconds = 0;
};

void showWebServerWaitUI(bool show, bool forUI);

// Milliseconds since 1970, cut to 32 bits: good for differences only.
std::uint32_t getNowTick();

}  // namespace Orvanta
