#include <rapidjson/document.h>

#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/DayMissionManager.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/commitPendingChanges.h"
#include "record/storage/CloudStorage.h"
#include "record/storage/OnlineLocalStorage.h"
#include "record/storage/SaveDocument.h"
#include "record/types/TowerParam.h"
#include "server/ServerSession.h"
#include "server/pending/WaitingProgress.h"

namespace Orvanta {

namespace {

// Without the player to ask, the local copy wins a conflict.
std::string readSave() {
    std::string save;
    CloudStorage& storage = GameRecord::getCloudStorage();
    if (storage.load(save) == CloudStorage::LoadResult::conflict) storage.resolve(false, save);
    return save;
}

// Where it says that the player has passed the prologue.
std::string firstInGameFile() {
    std::string player;
    if (!isOfflineVer()) {
        player = std::to_string(GameRecord::s_curServerId) + serverSession().getAccount();
    }
    return FileUtils::instance().writablePath() + "player" + player + ".firstrd";
}

}  // namespace

void GameRecord::load() {
    if (isOfflineVer()) load(readSave());
}

void GameRecord::load(const std::string& save) {
    if (!isOfflineVer()) return;
    s_isFirst = false;
    JsonDocument document;
    if (openSaveDocument(save, document)) applySaveDocument(document);
}

void GameRecord::loadOnlineLocalStorage() {
    JsonDocument document;
    if (openSaveDocument(readSave(), document)) applySavedNotices(document);
}

CloudStorage& GameRecord::getCloudStorage() {
    static CloudStorage storage("player.cs");
    return storage;
}

void GameRecord::save() {
    OnlineLocalStorage::getInstance()->Flush();
}

bool GameRecord::isFirstInGame() const {
    const std::string file = firstInGameFile();
    return !FileUtils::instance().fileExists(file) ||
           std::atoi(FileUtils::instance().readFile(file).c_str()) != 0;
}

void GameRecord::alreadyPassPrologue() {
    FileUtils::instance().writeFile(firstInGameFile(), "0");
}

void GameRecord::initFirstData() {
    if (getFirstRoleId() < 0) {
        DayMissionManager::getInstance()->gernerateDayMissionRecord(true);
        m_curTowerParams.resize(1);
        if (serverSession().getAccountName().empty()) {
            RecordHelper::getInstance()->createPlayerRole(CharacterData::kPlaceholderId, 0);
            commitPendingChanges();
        }
    }
    commitPendingChanges();
    if (isOfflineVer()) ActivityRecord::getInstance()->syncWithConfig();
}

void GameRecord::setTmpCacheStatisticsMap(const std::string& name, int value) {
    WaitingProgress::change().m_tmpCacheStatisticsMap[name] = value;
}

}  // namespace Orvanta
