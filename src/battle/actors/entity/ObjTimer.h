#pragma once

namespace Orvanta {

// A repeating timer that its owner advances.
class ObjTimer : public Ref {
public:
    static ObjTimer* create() { return autoreleased(new ObjTimer); }

    // Fires at most once; a long step is caught up in the next ones.
    void update(float dt);
    void setCallback(std::function<void()> callback) { m_callback = std::move(callback); }

    float getInterval() const { return m_interval; }
    void setInterval(float value) { m_interval = value; }
    float getDelay() const { return m_delay; }
    void setDelay(float value) { m_delay = value; }
    bool getisStop() const { return m_isStop; }
    void setisStop(bool value) { m_isStop = value; }
    // -1 is endless.
    int getRepeatTimes() const { return m_repeatTimes; }
    void setRepeatTimes(int value) { m_repeatTimes = value; }
    const std::string& getTimerId() const { return m_timerId; }
    void setTimerId(const std::string& value) { m_timerId = value; }

private:
    float m_interval = 0;
    float m_delay = 0;
    int m_repeatTimes = -1;
    std::string m_timerId;
    bool m_isStop = false;
    float m_elapsed = 0;
    std::function<void()> m_callback;
};

}  // namespace Orvanta
