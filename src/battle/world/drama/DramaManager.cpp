#include "battle/world/drama/DramaManager.h"

#include "engine/events/TouchListener.h"

namespace Orvanta {

DramaManager* DramaManager::getGlobalDramaManager() {
    static DramaManager manager;
    return &manager;
}

DramaManager::DramaManager() = default;
DramaManager::~DramaManager() = default;

void DramaManager::startPlayWorldDrama(const std::string&, bool) { NOT_BUILT("DramaManager::startPlayWorldDrama"); }
void DramaManager::onUserEvent(const std::string&) { NOT_BUILT("DramaManager::onUserEvent"); }
void DramaManager::onUserPress() { NOT_BUILT("DramaManager::onUserPress"); }
void DramaManager::update(float) { NOT_BUILT("DramaManager::update"); }
void DramaManager::stopPlayWorldDrama() { NOT_BUILT("DramaManager::stopPlayWorldDrama"); }
void DramaManager::clear() { NOT_BUILT("DramaManager::clear"); }

}  // namespace Orvanta
