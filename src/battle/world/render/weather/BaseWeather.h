#pragma once

#include <vector>

#include "battle/world/render/weather/FogBand.h"
#include "engine/scene/Node.h"

namespace Orvanta {

class BaseWorld;
class FlashController;
class WeatherDarkLayer;
class WeatherParticle;

// One weather: darks, lightning, particles and fog, each on its own layer of a world.
class BaseWeather : public Node {
public:
    static BaseWeather* createWithWeatherParam(const WeatherParam& param);
    explicit BaseWeather(const WeatherParam& param);

    void enter(BaseWorld& world);
    void exit();
    void update(float dt) override;
    void pause() override;
    void resume() override;
    void setUpdateTimeScale(float scale) override;
    // The darks lift for a moment; the bolt and the thunder follow.
    void onFlash(float darkHideTime, float flashDelayTime);
    // The camera has risen by this height.
    void adjustHeight(float height);

private:
    struct Piece {
        RefPtr<Node> node;
        int sceneLayer;
        float groundY;
    };

    template <class Kind>
    Kind* addPiece(Kind* node, int sceneLayer);
    void showDarks(bool isShown);
    void after(float seconds, std::function<void()> step);

    FogBand m_fog;
    std::vector<Piece> m_pieces;
    std::vector<WeatherDarkLayer*> m_darks;
    std::vector<WeatherParticle*> m_particles;
    FlashController* m_flash = nullptr;
    BaseWorld* m_world = nullptr;
    int m_thunderSoundId = -1;
};

}  // namespace Orvanta
