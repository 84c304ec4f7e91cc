#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

class Armature;

enum class MovementEventType { start = 0, complete = 1, loopComplete = 2 };  // start is never sent

// Plays the movements of one armature. Every order poses at once; no event fires inside a call.
class ArmatureAnimation {
public:
    using MovementHandler = std::function<void(Armature*, MovementEventType, const std::string& movement)>;
    using FrameHandler = std::function<void(Armature*, const std::string& event)>;

    explicit ArmatureAnimation(Armature& armature);
    virtual ~ArmatureAnimation();

    // loop: -1 as authored, 0 once, 1 endless. `durationTo` is accepted and ignored. An unknown name changes
    // nothing.
    void play(const std::string& name, int durationTo = -1, int loop = -1);
    void playWithIndex(int index, int durationTo = -1, int loop = -1);
    void stop();
    void gotoAndPlay(int frame);
    void gotoAndPause(int frame);

    void setSpeedScale(float scale);
    float getSpeedScale() const;
    bool hasMovement(const std::string& name) const;
    int getMovementCount() const;
    // Still answered after its end.
    const std::string& getCurrentMovementName() const;
    bool isPlaying() const;
    // Of the current movement, or of the named one; 0 when there is none.
    int getFrameCount() const;
    int getFrameCount(const std::string& name) const;
    int getCurrentFrame() const;

    // One of each kind; null clears.
    void setMovementHandler(MovementHandler handler);
    void setFrameHandler(FrameHandler handler);

    // The armature's step.
    void update(float dt);

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
