/*
 * Turns the enciphered save into JSON and spreads its sections over the singletons that hold the
 * player's state. openSaveDocument has to succeed before applySaveDocument gets the same document.
 * Some managers are adjusted after their section has been read, and only if it was there.
 */
#include "record/storage/SaveDocument.h"

#include "app/start/ModeFlags.h"
#include "core/files/Cryptor.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/json/save/JsonArchive.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

// True means that the section was there, even if it was no object and so changed nothing.
template <class T>
bool loadSection(JsonDocument& document, const char* name) {
    return json::JsonArchive().load_from_key(document, name, T::getInstance());
}

// Entries without an id go before syncWithConfig gets to see them.
void cleanActivities(ActivityRecord& activities) {
    std::erase_if(activities.m_activityContainer,
                  [](const auto& activity) { return activity.second.basic.id.empty(); });
    activities.syncWithConfig();
}

}  // namespace

bool openSaveDocument(const std::string& save, JsonDocument& document) {
    const std::string text = Cryptor::Decrypt(save);
    // The text ends at the first NUL, and what follows it in the decrypted bytes is cut off.
    // Without a NUL, find gives npos and substr keeps the whole.
    return parseJson(text.substr(0, text.find('\0')), document) && document.IsObject();
}

void applySaveDocument(JsonDocument& document) {
    // The unlock follows the reading, or the saved index would replace it.
    if (loadSection<GameRecord>(document, "GameRecord") && isDebugMode) {
        GameRecord::getInstance()->setCurSkillUnlockIdx(GameRecord::kAllSkillsUnlocked);
    }
    if (loadSection<StageRecordManager>(document, "StageRecordManager") && isDebugMode) {
        StageRecordManager::getInstance()->unlockForTesters();
    }
    if (loadSection<ActivityRecord>(document, "ActivityRecord")) {
        cleanActivities(*ActivityRecord::getInstance());
    }
    loadSection<MissionManager>(document, "MissionManager");
    applySavedNotices(document);
    DayMissionManager::getInstance()->loadFromJson(document);
}

void applySavedNotices(JsonDocument& document) {
    loadSection<NoticeManager>(document, "NoticeManager");
}

}  // namespace Orvanta
