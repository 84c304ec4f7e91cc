#include "battle/world/WorldTest.h"

#include <filesystem>

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "config/ConfigDataManager.h"
#include "engine/audio/AudioEngine.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Scene.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

void WorldTest::SetUp() {
    EngineTest::SetUp();
    ConfigDataManager::getInstance()->init(nullptr);
    StageGlobalInfoManager::renew();
    Scene* scene = runScene();
    worldLayer = Layer::create();
    worldLayer->schedule(
        [this](float dt) {
            if (world) world->update(dt);
        },
        0, "world");
    scene->addChild(worldLayer);
}

void WorldTest::TearDown() {
    world = nullptr;
    EngineTest::TearDown();
    delete findStageSession();
    LuaScriptEngine::deleteInstance();
    ArmatureCache::deleteInstance();
    ConfigDataManager::deleteInstance();
}

void WorldTest::put(const std::string& name, const std::string& content) {
    FileUtils::instance().createDirectory(std::filesystem::path(name).parent_path());
    ASSERT_TRUE(FileUtils::instance().writeFile(name, content));
}

void WorldTest::build(const std::string& map, const std::string& logic) {
    put("map.xml", "<map>" + map + "</map>");
    put("logic.xml", "<logic>" + logic + "</logic>");
    show(GameWorld::createByFile("map.xml", "logic.xml"));
    world->onEnter();
}

void WorldTest::show(GameWorld* shown) {
    world = shown;
    worldLayer->addChild(world->getRender());
}

EntityObject& WorldTest::addPlayer(float x) {
    EntityObject* player = EntityCreateHelper::createSetInfoIdPlayer("ASSA_1", "player", 1);
    player->setIsPlayer(true);
    player->setCurCampType(CampType::Player);
    player->setPositionLowLevel(x, 0);
    world->addPlayer(player);
    return *player;
}

AddEntityParam WorldTest::enemyAt(const std::string& name, float x) {
    return {.id = "BANDIT_1", .name = name, .posX = x, .level = 1, .campType = 1};
}

int WorldTest::scriptVar(const std::string& name) {
    return LuaScriptEngine::getInstance()->getGlobalVar(name);
}

int WorldTest::countPlays(const std::string& sound) {
    return static_cast<int>(
        std::ranges::count_if(AudioEngine::instance().recentPlays(),
                              [&](const auto& play) { return play.path.ends_with("/" + sound + ".ogg"); }));
}

}  // namespace Orvanta
