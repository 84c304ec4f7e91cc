#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/BaseWeather.h"
#include "battle/world/render/weather/WeatherAndDayNightManager.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "engine/director/Scheduler.h"
#include "journeys/battle/OwnStage.h"

using namespace Orvanta;

namespace {

constexpr int kStrength = 102;

// What the words of dramas and scripts do to a running battle, in which the wolf "a" stands at 900.
class ScriptedOrders : public OwnStage {
protected:
    struct Order {
        std::string text;
        // False before, true within a few seconds.
        std::function<bool()> effect;
    };

    void check(const std::vector<Order>& orders, const std::function<void(const std::string&)>& give) {
        play(wolf("a", 900, "level='30'") + wolf("late", 1000, "", "<enterParam activateType='5'/>"));
        for (const Order& order : orders) {
            SCOPED_TRACE(order.text);
            EXPECT_FALSE(order.effect());
            give(order.text);
            waitUntil(order.effect, 4);
        }
    }

    static bool isNear(float value, float wanted) { return std::abs(value - wanted) < 25; }
    static float screenX(const char* name) { return onScreen(npc(name).getPosition()).x; }
    static bool isLimitedTo(float left, float right) {
        return world().getIsMapLimitState() && world().getMinLimitPosa() == left &&
               world().getMaxLimitPosa() == right;
    }
    static bool isZoomedTo(float scale) { return battle().getWorldLayer()->getScale() == scale; }
    static int countScenery() {
        int count = 0;
        world().forEachEnvObject([&](EnvObject&) { ++count; });
        return count;
    }
    // And goes on.
    static std::function<bool()> hasWeatherStoodStill() {
        return [hasStood = false]() mutable {
            const bool isStanding = world().getWeatherManager()->getWeather()->isPaused();
            return std::exchange(hasStood, hasStood || isStanding) && !isStanding;
        };
    }
    std::function<bool()> shows(const std::string& words) {
        return [this, words] { return static_cast<bool>(sees(words)); };
    }
};

TEST_F(ScriptedOrders, OfADramaMoveFiguresCameraAndScenery) {
    int scenery = 0;
    check(
        {
            {R"(world.storeObjPos("a") holdOn:0 a.moveTo(700, 1))",
             [] { return isNear(npc("a").getPositionX(), 700); }},
            {"a.standBy() holdOn:0 a.moveBy(-150, 1)", [] { return isNear(npc("a").getPositionX(), 550); }},
            {"a.standBy() holdOn:0 world.restoreObjPos()", [] { return npc("a").getPositionX() == 900; }},
            {"a.setFaceDir(0)", [] { return npc("a").getCurFaceDir() == LogicDir::Right; }},
            {R"(world.moveCameraToObj("a", 0.5, 0.2))", [] { return isNear(screenX("a"), 568); }},
            {R"(world.setObjToScreenPos("a", 0.75))", [] { return isNear(screenX("a"), 852); }},
            {R"(world.setCameraScale(1.5, 200, 0.2, "a"))", [] { return isZoomedTo(1.5f); }},
            {"world.resumeCameraScale(0.2)", [] { return isZoomedTo(1); }},
            {"world.setPlayerHp(7)", [] { return hero().getCurHp() == 7; }},
            {"late.setActivate()", [] { return npc("late").getIsFirstActivate(); }},
            {R"(world.setWeather("storm"))", [] { return hasHeard("rain.ogg"); }},
            {R"(world.showScreenAni("Clash", "Play", 0, 60))", hasWeatherStoodStill()},
            {R"(world.addRenderObjToWorld("gate", "texture/map/door.png", 0, 800, 200, 1, 1))",
             [&] { return scenery ? countScenery() == scenery + 1 : (scenery = countScenery(), false); }},
            {R"(world.removeRenderObjFromWorld("gate"))", [&] { return countScenery() == scenery; }},
            {R"(world.addWorldEffect("drum", 102))", [] { return hero().checkIdIsInBuffGroup(kStrength); }},
            {R"(world.removeWorldEffect("drumplayer"))",
             [] { return !hero().checkIdIsInBuffGroup(kStrength); }},
            {"world.enterMapLimitState(100, 1500, 99, 0)", [] { return isLimitedTo(100, 1500); }},
            {"world.exitMapLimitState()", [] { return !world().getIsMapLimitState(); }},
            {R"(a.talk("Grr"))", shows("Grr")},
            {R"(worldGuide.showNoticeBoard("Look out", 1))", shows("Look out")},
            {R"(world.showAlert("A find", "UI/Common/lock.png", 1, 1))", shows("A find")},
            {"world.stageDarkInQuick()", [this] { return isShown("darkScreen") && !isShown("AttackBtn"); }},
            {"world.stageDarkOutSlow()", [this] { return !isShown("darkScreen") && isShown("AttackBtn"); }},
            {"a.die()", [] { return !findNpc("a"); }},
            {"world.win()", [] { return stageSession().getIsStageSuccess(); }},
        },
        // Each drama holds on: outside of one the camera returns to the player.
        [](const std::string& text) {
            DramaManager::getGlobalDramaManager()->stopPlayWorldDrama();
            playDrama(text + " holdOn:9");
        });
}

TEST_F(ScriptedOrders, OfAScriptActOnTheBattleAndOnItsOwnEntity) {
    int count = 0;
    check(
        {
            {"showCenterWord('Halt', 40.9, 0.5)", shows("Halt")},
            {"showRoundTipsDelayTime(2, 3, 0.5)", shows("Wave 2/3")},
            {"removeRoundTips()", [this] { return !sees("Wave 2/3"); }},
            {"enterMapLimitByRelativePos(-50, 1200, 99, 0)",
             [] { return world().getIsMapLimitState() && world().getMinLimitPosa() == 0; }},
            {"exitMapLimitState()", [] { return !world().getIsMapLimitState(); }},
            {"setCameraScale(1.25, 200, 0.2)", [] { return isZoomedTo(1.25f); }},
            {"enterSlowMotionState(0.2, 0.2, 2, 0.5, 300, 200)",
             [] { return director().scheduler().getTimeScale() == 0.5f; }},
            {"setActivate('late')", [] { return npc("late").getIsFirstActivate(); }},
            {"self:talk('Grr ' .. self:getMaxHP())",
             [this] { return !!sees("Grr " + std::to_string(npc("a").getMaxHp())); }},
            {"self:addTimer(7, 0.2, 1, 0.2)",
             [] { return LuaScriptEngine::getInstance()->getGlobalVar("timer") == 7; }},
            {"self:dropItem('Gold_Coin:10')", [] { return !battle().getDropObjs().empty(); }},
            {"self:setNewAI('WolfAI')", [] { return npc("a").getAI() != nullptr; }},
            {"self:setToDie()", [] { return npc("a").getIsDying(); }},
            {"lose()", [] { return battle().getIsEnd() && !stageSession().getIsStageSuccess(); }},
        },
        [&](const std::string& text) {
            const std::string file = "data/trigger/order" + std::to_string(++count) + ".lua";
            put(file,
                "function OnEntTimer(self, id) setGlobalVar('timer', id) end function OnBeTouch(self) " +
                    text + " end");
            npc("a").initLuaScript(file);
            LuaScriptEngine::getInstance()->onBeTouch(npc("a").getLuaBinder());
        });
}

TEST_F(ScriptedOrders, AWorldEffectWaitsInItsRoomForTheFighterWhoHadIt) {
    logInWith([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, 3}; });
    play("");
    world().addWorldEffect("drum", kStrength);
    for (const char* room : {"1", "0"}) {
        stageSession().changeToWorld(room, 300, nullptr, false);
        waitUntil([&] { return isInBattle() && battle().getCurMapId() == room; }, 30);
    }
    EXPECT_EQ(hero().getAttackProperty().percentValue, 1.25f) << "and not those of his companions, too";
}

}  // namespace
