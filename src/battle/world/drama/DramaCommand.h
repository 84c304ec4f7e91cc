#pragma once

#include <string>

#include "battle/world/drama/DramaLogicData.h"

namespace Orvanta {

// One statement of a playing drama: starts its behavior at the first update, then waits for what ends it.
class DramaCommand {
public:
    explicit DramaCommand(DramaLogicData data) : m_dramaData(std::move(data)) {}
    DramaCommand(const DramaCommand&) = delete;
    DramaCommand& operator=(const DramaCommand&) = delete;
    virtual ~DramaCommand() = default;

    // With `isPass` no command waits for a press.
    void update(float dt, bool isPass);
    void onUserPress();
    void onUserEvent(const std::string& event);
    void onChoose(int index);
    virtual void setStop();
    bool isStop() const { return m_isStop; }
    bool hasStarted() const { return !m_isFirstUpdate; }
    const DramaLogicData& getDramaData() const { return m_dramaData; }

    // What a behavior may ask of its command when it starts.
    void waitForChoice() { m_dramaData.waitFor = WAIT_CHOOSE; }
    // The event is the first parameter; a time that the statement holds on for still ends the wait.
    void waitForEventOrTime();
    void waitForEvent(const std::string& event);
    void letTouchesThrough() { m_isSwallowTouch = false; }
    bool isSwallowTouch() const { return m_isSwallowTouch; }

    // The layer that swallows touches for as long as the front command wants it.
    static void showWaitUI();
    static void removeWaitUI();

    // What the drama waits for depends on a reply that is still to come, or on an alert.
    static bool isHeldUp();

protected:
    virtual void startPlay() = 0;
    virtual void updatePlay(float dt, bool isPass);
    bool waitsForPress() const;

    DramaLogicData m_dramaData;
    float m_elapsedTime = 0;
    bool m_isStop = false;

private:
    bool m_isFirstUpdate = true;
    bool m_isSwallowTouch = true;
};

}  // namespace Orvanta
