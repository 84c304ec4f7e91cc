#pragma once

#include <string>

namespace Orvanta {

// Plays dramas and tutorials.
class DramaManager {
public:
    static DramaManager* getGlobalDramaManager();

    // Runs the drama's next command.
    void update(float dt);
    void stopPlayWorldDrama();
    // Forgets the dramas that wait.
    void clear();

    bool isDramaPlaying() const;
    bool isPlayingGuideDrama() const;
    // A playing drama may wait for it.
    void onUserEvent(const std::string& name);
    // Whether touches go through the overlay of a drama that waits for a window.
    void setIsIngoreWaitUISwallowed(bool ignored);
};

}  // namespace Orvanta
