#pragma once

namespace Orvanta {

// Plays dramas and tutorials.
class DramaManager {
public:
    static DramaManager* getGlobalDramaManager();

    bool isDramaPlaying() const;
    bool isPlayingGuideDrama() const;
};

}  // namespace Orvanta
