#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Orvanta {

class EntityObject;
class GameFrame;
class GameWorld;

// Takes a battle from one map of its stage to another: to one that was left before, or to a new one behind
// the loading screen.
class MapChanger {
public:
    explicit MapChanger(GameFrame& frame) : m_frame(frame) {}

    void changeWorld(const std::string& mapId, float posX, bool playMusicAfterLoad);

private:
    struct Arrival;

    void leaveWorld();
    void returnTo(GameWorld& world, const std::string& mapId, float posX);
    void load(const std::shared_ptr<Arrival>& arrival);
    void onProgress(bool isDone, float progress, float total);
    void onLiveMatchLoaded();
    // Dropped when the battle or the arrival is over before the screen goes.
    void whenLoadingScreenGoes(const std::function<void()>& step);
    void attachWorld(const std::string& mapId);
    void onMapReady();
    void placePlayer(float posX);
    void placeCompanion(EntityObject& companion);

    GameFrame& m_frame;
    std::shared_ptr<Arrival> m_arrival;
};

}  // namespace Orvanta
