#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/world/model/scenery/EnvObject.h"

namespace engine {
class Armature;
}

namespace Orvanta {

// Animated scenery: it loops one movement and may play a random one now and then.
class ArmatureEnv : public EnvObject {
public:
    using EnvObject::checkIsContainWorldPoint;
    using EnvObject::init;
    bool init(const EnvParam* param) override;
    void update(float dt) override;
    void setUpdateTimeScale(float scale) override;
    bool checkIsContainWorldPoint(const Vec2& point) const override;
    void setIsNeedUpdatePos() override;
    void setArmUpOrDown(float step) override;

    // Null when the armature is missing.
    Armature* getArmature() const { return m_armature; }
    void playAnimation(const std::string& name, bool loop) override;
    void playAnimInStartLoopMode(const std::string& first, const std::string& loop) override;
    // Until the next `playAnimation`.
    void pauseAnimation() override;
    // While set, an armature that has stopped doesn't return to its loop.
    void setIsAnimPaused(bool isPaused) { m_isAnimPaused = isPaused; }

    // Seconds between random movements.
    void setInterVal(float seconds);
    float getInterValVar() const { return m_interValVar; }
    void setInterValVar(float seconds) { m_interValVar = seconds; }

protected:
    bool showAnswer() override;

private:
    void addArmature(const EnvParam& param);
    void play(const std::string& name, int loop);
    void playThen(const std::string& name, const std::function<void()>& next);
    void _playLoopAnimation();
    void _playRandomAr();

    Armature* m_armature = nullptr;
    std::string m_loopAnimName;
    std::vector<std::string> m_randomArs;
    float m_interVal = 0;
    float m_interValVar = 0;
    float m_randomCountdown = 0;
    int m_bobCount = 1;
    bool m_isLoopPlaying = true;
    bool m_isRandomMode = false;
    bool m_isAnimPaused = false;
};

}  // namespace Orvanta
