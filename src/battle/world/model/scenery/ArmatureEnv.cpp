/*
 * Shows scenery with an armature and keeps its movements going. Init attaches the armature, reads
 * the names of its movements and starts the loop. From then on each update restarts the loop when
 * the armature has stopped, and in random mode counts down to a random movement that plays once.
 * That movement's stop is what brings the loop back, so the two take turns without a callback. A
 * pause of the animation holds all of this until playAnimation lifts it.
 */
#include "battle/world/model/scenery/ArmatureEnv.h"

#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/files/EnvParam.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"

namespace Orvanta {
namespace {

constexpr int kOnce = 0;
constexpr int kLoop = 1;
// An anchor of this or less leaves the armature its own.
constexpr float kNoAnchor = -100;

}  // namespace

bool ArmatureEnv::init(const EnvParam* param) {
    if (!EnvObject::init(param)) return false;
    addArmature(*param);
    m_interVal = param->interval;
    m_interValVar = param->intervalVar;
    m_loopAnimName = param->specialParam1;
    m_randomCountdown = varied(m_interVal, m_interValVar);
    m_randomArs = param->randomArs;
    // Must follow the interval and the random list, because it decides from them whether random
    // mode is on, and then starts the loop.
    setIsNeedUpdatePos();
    if (m_armature) setContentRect(m_armature->getBoundingBox());
    _setGlobalZOrderByParam(param);
    return true;
}

void ArmatureEnv::addArmature(const EnvParam& param) {
    // Loaded first, because create gets only the armature's name and no file.
    if (!param.armatureConfigFile.empty())
        ArmatureCache::getInstance()->addWorldCache(param.armatureConfigFile);
    m_armature = Armature::create(param.fileName);
    if (!m_armature) return;
    if (param.anchorX > kNoAnchor && param.anchorY > kNoAnchor)
        m_armature->setAnchorPoint({param.anchorX, param.anchorY});
    // Goes on only if the record names no loop: play ignores an empty name, while a real one
    // replaces this movement at the end of init.
    if (param.randomArs.empty()) m_armature->getAnimation()->playWithIndex(0);
    addLook(*m_armature, param);
}

void ArmatureEnv::update(float dt) {
    if (getIsPaused()) return;
    EnvObject::update(dt);
    if (m_isAnimPaused || !m_armature) return;
    // Also ends a random movement, which plays once and then stops.
    if (!m_armature->getAnimation()->isPlaying()) _playLoopAnimation();
    // The countdown rests during a random movement, so the interval runs from the return to the
    // loop. With an interval of 5 and a variation of 2 the loop lasts 3 to 7 seconds, and twice
    // that at a time scale of 0.5.
    if (!m_isRandomMode || !m_isLoopPlaying) return;
    m_randomCountdown -= getUpdateTimeScale() * dt;
    if (m_randomCountdown >= 0) return;
    _playRandomAr();
    m_randomCountdown = varied(m_interVal, m_interValVar);
}

void ArmatureEnv::setUpdateTimeScale(float scale) {
    EnvObject::setUpdateTimeScale(scale);
    if (m_armature) m_armature->setUpdateTimeScale(scale);
}

bool ArmatureEnv::checkIsContainWorldPoint(const Vec2& point) const {
    return m_armature && m_armature->getBoundingBox().containsPoint(convertToNodeSpace(point));
}

void ArmatureEnv::setIsNeedUpdatePos() {
    EnvObject::setIsNeedUpdatePos();
    // Random mode is only switched on here; setting the interval back to 0 doesn't end it.
    if (m_interVal > 0 || (m_interValVar > 0 && !m_randomArs.empty())) m_isRandomMode = true;
    _playLoopAnimation();
}

// The countdown under way keeps its old length; the new interval counts from the next draw. The
// loop movement starts afresh.
void ArmatureEnv::setInterVal(float seconds) {
    m_interVal = seconds;
    setIsNeedUpdatePos();
}

// Down for one half of the movement's frames, up for the other.
void ArmatureEnv::setArmUpOrDown(float step) {
    if (!m_armature) return;
    const int frames = m_armature->getAnimation()->getFrameCount();
    const int count = m_bobCount;
    // With 10 frames, counts 0 to 4 sink, 5 to 9 rise, and 10 sinks as it wraps to 0.
    m_bobCount = count >= frames ? 0 : count + 1;
    const bool isSinking = count >= frames || count < frames / 2;
    setPositionY(getPositionY() + (isSinking ? -step : step) * static_cast<float>(frames));
}

void ArmatureEnv::play(const std::string& name, int loop) {
    if (m_armature && !name.empty()) m_armature->getAnimation()->play(name, -1, loop);
}

void ArmatureEnv::_playLoopAnimation() {
    play(m_loopAnimName, kLoop);
    m_isLoopPlaying = true;
}

void ArmatureEnv::_playRandomAr() {
    m_isLoopPlaying = false;
    if (!m_randomArs.empty())
        play(m_randomArs[Random::between(0, static_cast<int>(m_randomArs.size()) - 1)], kOnce);
}

void ArmatureEnv::playAnimation(const std::string& name, bool loop) {
    // In random mode the name becomes the new loop but plays once at first; when it stops, update
    // starts it again as the loop.
    if (loop && m_isRandomMode) m_loopAnimName = name;
    play(name, loop && !m_isRandomMode ? kLoop : kOnce);
    // A paused object keeps its armature still; only the flag is cleared, so the object's own
    // resume sets it going.
    if (m_armature && m_isAnimPaused && !getIsPaused()) m_armature->resume();
    m_isAnimPaused = false;
}

void ArmatureEnv::playAnimInStartLoopMode(const std::string& first, const std::string& loop) {
    playThen(first, [this, loop] { play(loop, kLoop); });
}

// Unless another one has taken its place by then.
void ArmatureEnv::playThen(const std::string& name, const std::function<void()>& next) {
    if (!m_armature) return;
    // A missing movement counts as finished, so that what follows it still happens.
    if (!m_armature->getAnimation()->hasMovement(name)) return next();
    playToEnd(*m_armature, name, [this, name, next] {
        if (m_armature->getAnimation()->getCurrentMovementName() == name) next();
    });
}

void ArmatureEnv::pauseAnimation() {
    if (m_armature) m_armature->pause();
    m_isAnimPaused = true;
}

bool ArmatureEnv::showAnswer() {
    // Without a name update can't bring the loop back while the object fades.
    m_loopAnimName.clear();
    playThen(getRespondParam(), [this] { fadeAway(); });
    return true;
}

}  // namespace Orvanta
