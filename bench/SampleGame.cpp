/*
 * Brings up the package's game without a window and takes it down again. The constructor sets
 * folders and view, loads the tables, adds a player and runs a frame on an empty scene. Nearly all
 * of this is state of singletons, so one game has to be gone before the next is made.
 */
#include "SampleGame.h"

#include <filesystem>

#include "app/start/ModeFlags.h"
#include "app/start/registReaders.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/scene/Scene.h"
#include "record/GameRecord.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

namespace {

void loadTables() {
    // With the old instances gone, getInstance makes new ones, and what another benchmark put into
    // these tables is left behind.
    ConfigDataManager::deleteInstance();
    SkillInfoReader::deleteInstance();
    StageInfoConfigManager::deleteInstance();
    registReaders();
    ConfigDataManager::getInstance()->init(nullptr);
    LocaleManager::getInstance()->load();
}

void addPlayer() {
    GameRecord& record = *GameRecord::getInstance();
    // The key, the instance id and the role ids below are the same 1 and have to stay so, as they
    // mean this one character.
    CharacterData& character = record.m_characterDataMap[1];
    character.m_infoId = "ASSA_1";
    character.m_saveInstanceId = 1;
    record.setCurRoleId(1, StageType::Normal, 0);
    record.setFirstRoleId(1);
}

}  // namespace

SampleGame::SampleGame() {
    FileUtils::instance().setWritablePath(std::filesystem::temp_directory_path() / "orvanta-benchmark");
    FileUtils::instance().setPackagePath(SOURCE_DIR "/package");
    Director& director = Director::instance();
    director.setView(View::create(View::Kind::null, "", {}));
    // A fixed seed makes the runs comparable.
    Random::seed(1);
    isDebugMode = false;
    loadTables();
    addPlayer();
    director.replaceScene(Scene::create());
    director.runFrame(0);
}

SampleGame::~SampleGame() {
    // The scene goes first, while the session, the view and the record that its nodes may use are
    // still there.
    Director::instance().reset();
    StageGlobalInfoManager::end();  // points into the tables, which the next game loads anew
    Director::instance().setView(nullptr);
    GameRecord::clearAll();
}

}  // namespace Orvanta
