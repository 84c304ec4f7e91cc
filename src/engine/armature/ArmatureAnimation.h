#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

class Armature;
struct KeyFrame;
struct MovementData;
struct Track;

enum class MovementEventType { start = 0, complete = 1, loopComplete = 2 };  // start is never sent

// Plays the movements of one armature. Every order poses at once; no event fires inside a call.
class ArmatureAnimation {
public:
    using MovementHandler = std::function<void(Armature*, MovementEventType, const std::string& movement)>;
    using FrameHandler = std::function<void(Armature*, const std::string& event)>;

    explicit ArmatureAnimation(Armature& armature) : m_armature(armature) {}
    virtual ~ArmatureAnimation() = default;

    // loop: -1 as authored, 0 once, 1 endless. `durationTo` is accepted and ignored. An unknown name changes
    // nothing; an armature without data has each movement, and soon ends it.
    void play(const std::string& name, int durationTo = -1, int loop = -1);
    void playWithIndex(int index, int durationTo = -1, int loop = -1);
    void stop();
    void gotoAndPlay(int frame);
    void gotoAndPause(int frame);

    void setSpeedScale(float scale) { m_speedScale = scale; }
    bool hasMovement(const std::string& name) const { return findMovement(name) != nullptr; }
    int getMovementCount() const;
    // Still answered after its end.
    const std::string& getCurrentMovementName() const;
    bool isPlaying() const { return m_playing; }
    // Of the current movement, or of the named one; 0 when there is none.
    int getFrameCount() const;
    int getFrameCount(const std::string& name) const;
    int getCurrentFrame() const;

    // One of each kind; null clears.
    void setMovementHandler(MovementHandler handler) { m_movementHandler = std::move(handler); }
    void setFrameHandler(FrameHandler handler) { m_frameHandler = std::move(handler); }

    // The armature's step.
    void update(float dt);

private:
    struct Step {
        unsigned order;
        bool onStage;
    };

    const MovementData* findMovement(const std::string& name) const;
    void start(const MovementData& movement, int loop);
    void jumpTo(int frame, bool play);
    void pose();
    void poseTrack(const Track& track, std::size_t& key);
    // However many rounds a step holds, it reports one.
    void report(bool isRoundOver);
    // Both answer whether the step may go on: the handler has given no new order and left the stage as it
    // was.
    bool reportFrameEvents(float until, const Step& step);
    bool reportEnd(MovementEventType type, const Step& step);
    bool goesOn(const Step& step) const;

    Armature& m_armature;
    const MovementData* m_movement = nullptr;
    std::vector<std::size_t> m_keys;  // for each track, the key that was reached
    float m_frame = 0;
    float m_speedScale = 1;
    bool m_loops = false;
    bool m_playing = false;
    std::size_t m_nextEvent = 0;
    unsigned m_order = 0;  // counts plays, stops and jumps
    MovementHandler m_movementHandler;
    FrameHandler m_frameHandler;
};

}  // namespace engine
