/*
 * Points the engine at the folder of the full game before the config singletons are dropped and
 * loaded again, since they would otherwise be filled from the package set before.
 */
#include "FullGame.h"

#include "core/game.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {

void loadFullGame() {
    engine::FileUtils::instance().setPackagePath(FULL_GAME_DIR);
    ConfigDataManager::deleteInstance();
    SkillInfoReader::deleteInstance();
    StageInfoConfigManager::deleteInstance();
    LocaleManager::deleteInstance();
    ConfigDataManager::getInstance()->init(nullptr);
    LocaleManager::getInstance()->load();
}

}  // namespace Orvanta
