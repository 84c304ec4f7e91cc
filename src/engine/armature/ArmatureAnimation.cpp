/*
 * Runs the play position of one armature through a movement, poses the bones and reports events.
 * play and playWithIndex choose a movement and go through start to jumpTo, which sets the frame
 * and poses at once. After that each update moves m_frame on, poses the bones and only then calls
 * handlers. Handlers may give new orders in the middle of a report; m_order counts plays, stops
 * and jumps, so that report can notice this and break off.
 */
#include "engine/armature/ArmatureAnimation.h"

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureData.h"
#include "engine/armature/Bone.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

constexpr float kTolerance = 0.001f;  // frames: sums of steps miss whole ones by a hair

float mix(float from, float to, float share) {
    return from + (to - from) * share;
}

Color4B mix(const Color4B& from, const Color4B& to, float share) {
    if (from == to) return from;
    const auto part = [share](std::uint8_t a, std::uint8_t b) {
        return static_cast<int>(std::lround(mix(static_cast<float>(a), static_cast<float>(b), share)));
    };
    return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), part(from.a, to.a)};
}

// Numbers run from key to key; order and display switch at the key.
KeyFrame between(const KeyFrame& from, const KeyFrame& to, float frame) {
    // Frame 14 between keys at 10 and 20 gives 0.4. The divisor is above 0, because poseTrack
    // calls this only when the frame lies after one key and before the next.
    const float share = (frame - static_cast<float>(from.at)) / static_cast<float>(to.at - from.at);
    const BoneData &a = from.offset, &b = to.offset;
    return {from.at,
            {mix(a.x, b.x, share), mix(a.y, b.y, share), mix(a.scaleX, b.scaleX, share),
             mix(a.scaleY, b.scaleY, share), mix(a.skewX, b.skewX, share), mix(a.skewY, b.skewY, share),
             a.zOrder},
            mix(from.color, to.color, share),
            from.display};
}

// Of an armature without data: who waits for its end doesn't wait for ever.
const MovementData& emptyMovement(const std::string& name) {
    // A map keeps its entries in place as it grows, so m_movement may go on pointing at one.
    static std::map<std::string, MovementData> movements;
    return movements.try_emplace(name, MovementData{.name = name}).first->second;
}

}  // namespace

const MovementData* ArmatureAnimation::findMovement(const std::string& name) const {
    const auto& data = m_armature.getArmatureData();
    if (!data) return nullptr;
    // The result points into the data that the armature holds, so it is valid only as long as that
    // data.
    for (const MovementData& movement : data->movements)
        if (movement.name == name) return &movement;
    return nullptr;
}

int ArmatureAnimation::getMovementCount() const {
    const auto& data = m_armature.getArmatureData();
    return data ? static_cast<int>(data->movements.size()) : 0;
}

const std::string& ArmatureAnimation::getCurrentMovementName() const {
    // Static, because a reference is returned and must outlive the call.
    static const std::string kNone;
    return m_movement ? m_movement->name : kNone;
}

int ArmatureAnimation::getFrameCount() const {
    return m_movement ? m_movement->frames : 0;
}

int ArmatureAnimation::getFrameCount(const std::string& name) const {
    const MovementData* movement = findMovement(name);
    return movement ? movement->frames : 0;
}

int ArmatureAnimation::getCurrentFrame() const {
    // The tolerance makes 4.9997 count as frame 5. A movement of 10 frames that has ended stands
    // at 10, and the cap turns this into 9, its last frame.
    return m_movement ? std::min(static_cast<int>(m_frame + kTolerance), m_movement->frames - 1) : 0;
}

void ArmatureAnimation::play(const std::string& name, int, int loop) {
    if (!m_armature.getArmatureData())
        start(emptyMovement(name), loop);
    else if (const MovementData* movement = findMovement(name))
        start(*movement, loop);
    else
        log("armature " + m_armature.getName() + " has no movement " + name);
}

void ArmatureAnimation::playWithIndex(int index, int, int loop) {
    if (!m_armature.getArmatureData())
        start(emptyMovement(""), loop);
    else if (index >= 0 && index < getMovementCount())
        start(m_armature.getArmatureData()->movements[static_cast<std::size_t>(index)], loop);
    else
        log("armature " + m_armature.getName() + " has no movement " + std::to_string(index));
}

void ArmatureAnimation::start(const MovementData& movement, int loop) {
    m_movement = &movement;
    m_loops = loop < 0 ? movement.loop : loop != 0;
    // One entry for each track, set before jumpTo, since pose walks this list and the tracks side
    // by side.
    m_keys.assign(movement.tracks.size(), 0);
    m_armature.startMovement();
    jumpTo(0, true);
    // Comes last because displays that enter the stage may change the bones; by then the pose is
    // complete.
    m_armature.updateDisplays();
}

void ArmatureAnimation::stop() {
    // Tells a report in progress to break off. Movement and frame are kept, so gotoAndPlay still
    // works after a stop.
    ++m_order;
    m_playing = false;
}

void ArmatureAnimation::gotoAndPlay(int frame) {
    jumpTo(frame, true);
}

void ArmatureAnimation::gotoAndPause(int frame) {
    jumpTo(frame, false);
}

void ArmatureAnimation::jumpTo(int frame, bool play) {
    if (!m_movement) return;
    ++m_order;
    m_playing = play;
    // In a movement of 10 frames, 99 becomes 9 and -5 becomes 0. The movement needs at least one
    // frame for these limits to be in order.
    m_frame = static_cast<float>(std::clamp(frame, 0, m_movement->frames - 1));
    const auto& events = m_movement->events;
    // Events on the target frame are still to come, earlier ones are skipped. With events at 3, 5
    // and 8, a jump to 5 makes the one at 5 next, and the next update reports it.
    m_nextEvent = static_cast<std::size_t>(
        std::find_if(events.begin(), events.end(),
                     [this](const MovementEvent& event) { return static_cast<float>(event.at) >= m_frame; }) -
        events.begin());
    pose();
}

void ArmatureAnimation::pose() {
    for (std::size_t i = 0; i < m_keys.size(); ++i) poseTrack(m_movement->tracks[i], m_keys[i]);
}

void ArmatureAnimation::poseTrack(const Track& track, std::size_t& key) {
    Bone* bone = m_armature.getDataBone(track.bone);
    // The bone was removed, but the other tracks play on.
    if (!bone) return;
    const std::vector<KeyFrame>& keys = track.keys;
    const float frame = m_frame + kTolerance;
    // The search goes on from the key reached last. Only when the frame has gone back, by a jump
    // or a new round, does it begin again at the first key.
    if (static_cast<float>(keys[key].at) > frame) key = 0;
    while (key + 1 < keys.size() && static_cast<float>(keys[key + 1].at) <= frame) ++key;
    // Compared without the tolerance: at frame 4.9997 the key at 5 counts as reached and is shown
    // as it is, where blending would give a negative share. Before the first key and after the
    // last one, that key holds.
    const bool runs = key + 1 < keys.size() && m_frame > static_cast<float>(keys[key].at);
    bone->setMovement(runs ? between(keys[key], keys[key + 1], m_frame) : keys[key]);
}

void ArmatureAnimation::update(float dt) {
    if (!m_playing) return;
    const auto& data = m_armature.getArmatureData();
    const float rate = data ? data->rate : ArmatureData().rate;
    const float frames = static_cast<float>(m_movement->frames);
    // Negative steps count as 0, so time never runs backwards.
    m_frame += std::max(0.f, dt * rate * m_movement->speed * m_speedScale);
    const bool isRoundOver = m_frame >= frames - kTolerance;
    if (isRoundOver) {
        // Keeps what goes beyond the end: with 10 frames, 10.4 goes on at 0.4. A frame of 9.9995
        // also ends the round, and max stops it from falling below 0. Without a loop the position
        // rests on the frame count.
        m_frame = m_loops ? std::max(0.f, std::fmod(m_frame + kTolerance, frames) - kTolerance) : frames;
        m_playing = m_loops;
    }
    // Posed before the report, so handlers find the bones at the new frame.
    pose();
    report(isRoundOver);
}

// Handlers may do anything, also free the armature.
void ArmatureAnimation::report(bool isRoundOver) {
    // The armature owns this object, so the reference also keeps the members used below alive.
    const RefPtr<Armature> held(&m_armature);
    const Step step{m_order, m_armature.isRunning()};
    const auto end = m_loops ? MovementEventType::loopComplete : MovementEventType::complete;
    if (isRoundOver) {
        // Events left in the old round come first, then its end, then those of the new round. With
        // 10 frames and events at 2 and 9, a step from 8 to 13 reports 9, loopComplete and 2.
        if (!reportFrameEvents(static_cast<float>(m_movement->frames), step) || !reportEnd(end, step)) return;
        m_nextEvent = 0;
    }
    if (m_playing) reportFrameEvents(m_frame, step);
}

bool ArmatureAnimation::reportFrameEvents(float until, const Step& step) {
    const std::vector<MovementEvent>& events = m_movement->events;
    while (m_nextEvent < events.size() && static_cast<float>(events[m_nextEvent].at) <= until + kTolerance) {
        // Moved on before the handler runs, because a jump in the handler sets m_nextEvent itself.
        // Events without a handler are passed over and not kept for later.
        const MovementEvent& event = events[m_nextEvent++];
        // A copy, so that a handler can replace or clear itself while it runs.
        const FrameHandler handler = m_frameHandler;
        if (!handler) continue;
        handler(&m_armature, event.name);
        if (!goesOn(step)) return false;
    }
    return true;
}

bool ArmatureAnimation::reportEnd(MovementEventType type, const Step& step) {
    const MovementHandler handler = m_movementHandler;
    if (handler) handler(&m_armature, type, m_movement->name);
    return goesOn(step);
}

bool ArmatureAnimation::goesOn(const Step& step) const {
    // Leaving or entering the stage breaks off the report as well, even without a new order.
    return m_order == step.order && m_armature.isRunning() == step.onStage;
}

}  // namespace engine
