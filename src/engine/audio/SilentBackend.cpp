/*
 * Counts down what is left of each sound by the frame time and reports those that reach zero;
 * looping and paused sounds stand still.
 */
#include "engine/audio/SilentBackend.h"

namespace engine {

bool SilentBackend::play(int id, const std::string&, bool loop, float) {
    m_sounds[id] = {m_length, loop, false};
    return true;
}

std::vector<int> SilentBackend::takeEnded(float dt) {
    std::vector<int> ended;
    for (auto& [id, sound] : m_sounds) {
        if (sound.loop || sound.paused) continue;
        sound.left -= dt;
        if (sound.left <= 0) ended.push_back(id);
    }
    for (const int id : ended) m_sounds.erase(id);
    return ended;
}

}  // namespace engine
