#include "config/StageInfoConfigManager.h"
#include "config/tables/ParameterTables.h"
#include "core/text/TextHelpers.h"
#include "record/GameRecord.h"
#include "record/json/DescribeRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/FortRankData.h"
#include "record/types/PubBossBoardData.h"
#include "record/types/PubBossConfigData.h"
#include "record/types/PubBossStatusData.h"
#include "record/types/RoleHistoryStageData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/WantedData.h"
#include "server/downloads/OnlineFileCache.h"

namespace Orvanta {

// Public bosses, wanted missions, the study room, stories and forts.

template <>
RecordFields<PubBossBoardData> describe() {
    return {
        {"id", &PubBossBoardData::id, ""},
        {"hit", &PubBossBoardData::hit, 0},
        {"icon", &PubBossBoardData::icon, headIcon},
        {"nickname", &PubBossBoardData::nickname, ""},
    };
}

// The boss's state brings the player's money and the server's time along.
static void takeMoneyAndTime(const JsonValue& object, PubBossStatusData& boss) {
    boss.toldHp = boss.cur_hp = std::max(0, boss.cur_hp);
    takeGoldAndCopper(ReplyObject(object));
    JsonParser::parseCheckNetTime(object);
}

template <>
RecordFields<PubBossStatusData> describe() {
    return RecordFields<PubBossStatusData>{
        {"cur_hp", &PubBossStatusData::cur_hp},
        {"killer", &PubBossStatusData::killer, ""},
        {"hp", &PubBossStatusData::hp},
        {"atk", &PubBossStatusData::atk},
        {"def", &PubBossStatusData::def},
        {"skill", &PubBossStatusData::skill},
        {"rank", &PubBossStatusData::rank},
        {"next_time", &PubBossStatusData::next_time},
        {"score", &PubBossStatusData::score},
        {"times", &PubBossStatusData::times},
        {"drumbuff", &PubBossStatusData::drumbuff},
    }
        .then(takeMoneyAndTime);
}

static std::optional<int> readTimeOfDay(const std::string& text) {
    constexpr float kLatest = 1e9f;
    const std::vector<float> numbers = splitToFloatVector(text, ":");
    if (numbers.size() < 2) return std::nullopt;
    const float seconds = numbers[0] * 3600 + numbers[1] * 60;
    return std::abs(seconds) < kLatest ? std::optional(static_cast<int>(seconds)) : std::nullopt;
}

std::vector<PubBossRange> JsonReader::parsePubBossTimeConfig(const std::string& text) {
    std::vector<PubBossRange> ranges;
    for (const std::string& part : splitToStringVector(text, ",")) {
        const std::vector<std::string> ends = splitToStringVector(part, "-");
        if (ends.size() < 2) continue;
        const std::optional<int> start = readTimeOfDay(ends[0]), end = readTimeOfDay(ends[1]);
        if (start && end) ranges.push_back({*start, *end});
    }
    return ranges;
}

using FileTexts = std::map<std::string, std::string>;

static FileTexts deliverFiles(const JsonValue& object, const char* key, const std::string& folder,
                              const std::string& ending) {
    FileTexts texts;
    JsonReader::getStringKeyValueMap(object, key, texts);
    for (const auto& [name, text] : texts) {
        OnlineFileCache::getInstance()->appendFileData(folder + name + ending, text);
    }
    return texts;
}

// A wanted mission can bring its own stage.
static void deliverStage(const JsonValue& object, WantedData& mission) {
    const FileTexts stages = deliverFiles(object, "stageData", "data/stage/", ".xml");
    if (!stages.empty()) mission.stageName = stages.rbegin()->first;
    for (const auto& [name, text] : stages) StageInfoConfigManager::getInstance()->forgetStageFile(name);
    deliverFiles(object, "mapData", "data/map/", ".xml");
    deliverFiles(object, "mapLogicData", "data/map/", ".xml");
    deliverFiles(object, "triggerData", "data/trigger/", ".lua");
    deliverFiles(object, "dramaData", "data/drama/", ".txt");
}

template <>
RecordFields<WantedData> describe() {
    return RecordFields<WantedData>{
        {"title", &WantedData::title, &WantedData::id},
        {"desc", &WantedData::desc},
        {"headIcon", &WantedData::headIcon},
        {"rewardId", &WantedData::rewardId},
        {"endTime", &WantedData::endTime},
        {"vipLv", &WantedData::vipLv},
    }
        .then(deliverStage);
}

template <>
RecordFields<StudyRoomData> describe() {
    return RecordFields<StudyRoomData>{
        {"roomIdx", &StudyRoomData::roomIdx},
        {"curLevel", &StudyRoomData::curLevel},
        {"curStudyCharId", &StudyRoomData::curStudyCharId},
        {"effectK", &StudyRoomData::effectK},
        {"nextEffectK", &StudyRoomData::nextEffectK},
        {"finishStudyTime", &StudyRoomData::finishStudyTime},
        {"bedName", &StudyRoomData::bedName},
        {"roomTitle", &StudyRoomData::roomTitle},
        {"uploadCoinTp", &StudyRoomData::uploadCoinTp},
        {"uploadNeedCoin", &StudyRoomData::uploadNeedCoin},
        {"uploadNeedItems", &StudyRoomData::uploadNeedItems},
        {"getItemIds", &StudyRoomData::getItemIds},
    }
        .then([](const JsonValue&, StudyRoomData& room) {
            // An idle room may still name its last student.
            if (room.finishStudyTime < 0) room.curStudyCharId = -1;
        });
}

template <>
RecordFields<RoleHistoryStageData> describe() {
    return {
        {"stageId", &RoleHistoryStageData::stageId},
        {"stageIcon", &RoleHistoryStageData::stageIcon},
        {"curEnterTimes", &RoleHistoryStageData::curEnterTimes},
        {"maxEnterTimes", &RoleHistoryStageData::maxEnterTimes},
        {"unlockLevel", &RoleHistoryStageData::unlockLevel},
    };
}

template <>
RecordFields<FortScoreRankData> describe() {
    return {
        {"guildId", &FortScoreRankData::guildId},
        {"score", &FortScoreRankData::score},
    };
}

template <>
RecordFields<FortHoldGuildInfoData> describe() {
    return {
        {"guildName", &FortHoldGuildInfoData::guildName},
        {"rewardStatus", &FortHoldGuildInfoData::rewardStatus},
    };
}

template <>
RecordFields<SkillAdvanceSingleData> describe() {
    return {
        {"advanceMtIds", &SkillAdvanceSingleData::advanceMtIds},
        {"perLevAddRatio", &SkillAdvanceSingleData::perLevAddRatio},
    };
}

}  // namespace Orvanta
