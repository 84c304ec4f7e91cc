#include "battle/world/drama/DramaManager.h"

namespace Orvanta {

DramaManager* DramaManager::getGlobalDramaManager() {
    static DramaManager manager;
    return &manager;
}

bool DramaManager::isDramaPlaying() const {
    return NOT_BUILT("DramaManager::isDramaPlaying");
}

bool DramaManager::isPlayingGuideDrama() const {
    return NOT_BUILT("DramaManager::isPlayingGuideDrama");
}

void DramaManager::onUserEvent(const std::string&) {
    NOT_BUILT("DramaManager::onUserEvent");
}

void DramaManager::setIsIngoreWaitUISwallowed(bool) {
    NOT_BUILT("DramaManager::setIsIngoreWaitUISwallowed");
}

void DramaManager::update(float) {
    NOT_BUILT("DramaManager::update");
}

void DramaManager::stopPlayWorldDrama() {
    NOT_BUILT("DramaManager::stopPlayWorldDrama");
}

void DramaManager::clear() {
    NOT_BUILT("DramaManager::clear");
}

}  // namespace Orvanta
