#include "battle/world/WorldTest.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/weather/FlashController.h"
#include "battle/world/render/weather/WeatherAndDayNightManager.h"
#include "battle/world/render/weather/WeatherConfigManager.h"
#include "battle/world/render/weather/WeatherDarkLayer.h"
#include "battle/world/render/weather/WeatherParticle.h"
#include "core/text/TimeTexts.h"
#include "engine/audio/AudioEngine.h"
#include "engine/base/Clock.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

class WeatherTest : public WorldTest {
protected:
    void buildStorm() { build(kFlatRoad + std::string(R"(<weather randWeatherSet="storm"/>)")); }

    template <class Piece>
    std::vector<Piece*> pieces() {
        std::vector<Piece*> found;
        for (const auto& layer : render().getChildren())
            for (const auto& child : layer->getChildren())
                if (auto* piece = dynamic_cast<Piece*>(child.get())) found.push_back(piece);
        return found;
    }
};

TEST_F(WeatherTest, TheLaterOfANameWinsAndAColourNeedsThreeParts) {
    put("data/weather/weatherConfig.xml", R"(<all><w name="a" sound="first"/>
        <w name="a"><particle color="1#2#3"/><fog color="4#5#6"/></w><w name="b"><particle color="10#20"/></w></all>)");
    WeatherConfigManager weathers;
    weathers.loadWeatherConfig();
    EXPECT_EQ(weathers.getWeatherParamByName("a")->sound, "");
    EXPECT_EQ(weathers.getWeatherParamByName("a")->color, Color3B(4, 5, 6));
    EXPECT_EQ(weathers.getWeatherParamByName("b")->color, Color3B());
    EXPECT_FALSE(weathers.getWeatherParamByName("b")->flash.enabled);
}

TEST_F(WeatherTest, LightningLiftsTheDarksAndThunderFollows) {
    buildStorm();
    const Node& dark = *pieces<WeatherDarkLayer>().at(0);
    const Node& flash = *pieces<FlashController>().at(0);
    run(3.9f);
    EXPECT_TRUE(dark.isVisible() && !flash.isVisible());
    run(0.25f);
    EXPECT_TRUE(!dark.isVisible() && flash.isVisible());
    EXPECT_EQ(countPlays("thunder"), 0);
    run(0.6f);
    EXPECT_TRUE(dark.isVisible() && !flash.isVisible());
    EXPECT_EQ(countPlays("thunder"), 1);

    world->pauseWeather();
    run(10);
    EXPECT_EQ(countPlays("thunder"), 1);
    world->resumeWeather();
    run(7.5f);
    EXPECT_GE(countPlays("thunder"), 2);
}

TEST_F(WeatherTest, RainAndFogKeepUpWithTheCamera) {
    buildStorm();
    for (const float way : {-2800.0f, 1500.0f}) {
        world->moveCameraWithDis(way, 0);
        step(4);
        const float rain = screenXOf(*pieces<WeatherParticle>().at(0));
        EXPECT_LE(rain, 0);
        EXPECT_GE(rain + 3 * 1136, 1136);
        const auto isInSight = [](const Node* fog) {
            return screenXOf(*fog) > -200 && screenXOf(*fog) < 1336;
        };
        EXPECT_GE(std::ranges::count_if(pieces<EnvObject>(), isInSight), 3);
    }
}

TEST_F(WeatherTest, AnotherWeatherTakesPiecesAndSoundAway) {
    buildStorm();
    const int rain = AudioEngine::instance().recentPlays().back().id;
    world->changeWeatherById("unknown");
    world->changeDayNightById("dusk");
    EXPECT_EQ(pieces<WeatherDarkLayer>().size(), 3u);
    EXPECT_EQ(AudioEngine::instance().getState(rain), AudioEngine::State::playing);

    world->changeWeatherById("clear");
    EXPECT_EQ(pieces<Node>().size(), 3u) << "the two weathers and the dark of dusk";
    EXPECT_NE(AudioEngine::instance().getState(rain), AudioEngine::State::playing);
}

TEST_F(WeatherTest, AHubHasItsNightFromSevenToSeven) {
    stageSession().setStageType(StageType::Hub);
    for (auto [second, isNight] : std::vector<std::pair<int, bool>>{
             {7 * 3600 - 1, true}, {7 * 3600, false}, {19 * 3600 - 1, false}, {19 * 3600, true}}) {
        clock_control::setNow(static_cast<double>(getTimeAtTotay(0, 0, 0) + second));
        build(R"(<weather randWeatherSet="clear" randWeatherNightSet="night" randDayAndNightSet="dusk"/>)");
        EXPECT_EQ(pieces<WeatherDarkLayer>().size(), isNight ? 2u : 0u) << second;
    }
}

}  // namespace
}  // namespace Orvanta
