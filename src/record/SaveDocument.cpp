#include "record/SaveDocument.h"

#include "app/ModeFlags.h"
#include "core/Cryptor.h"
#include "core/TextHelpers.h"
#include "features/activities/ActivityRecord.h"
#include "features/activities/DayMissionManager.h"
#include "features/activities/MissionManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonArchive.h"
#include "town/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr int kDebugSections = 5;
constexpr int kDebugStages = 50;

template <class T>
bool loadSection(JsonDocument& document, const char* name) {
    return json::JsonArchive().load_from_key(document, name, T::getInstance());
}

void unlockForDebugging(StageRecordManager& stages) {
    for (int section = 0; section < kDebugSections; ++section) stages.unlockSection(section);
    for (int stage = 1; stage <= kDebugStages; ++stage) {
        stages.unlockStage(createStringFromFormat("stage%d", stage));
    }
}

void cleanActivities(ActivityRecord& activities) {
    std::erase_if(activities.m_activityContainer,
                  [](const auto& activity) { return activity.second.basic.id.empty(); });
    activities.syncWithConfig();
}

}  // namespace

bool openSaveDocument(const std::string& save, JsonDocument& document) {
    const std::string text = Cryptor::Decrypt(save);
    return parseJson(text.substr(0, text.find('\0')), document) && document.IsObject();
}

void applySaveDocument(JsonDocument& document) {
    if (loadSection<GameRecord>(document, "GameRecord") && isDebugMode) {
        GameRecord::getInstance()->setCurSkillUnlockIdx(GameRecord::kAllSkillsUnlocked);
    }
    if (loadSection<StageRecordManager>(document, "StageRecordManager") && isDebugMode) {
        unlockForDebugging(*StageRecordManager::getInstance());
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
