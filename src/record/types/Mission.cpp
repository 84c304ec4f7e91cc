#include "record/types/Mission.h"

#include "config/LocaleManager.h"
#include "config/reading/Fields.h"
#include "core/files/IStreamIO.h"
#include "core/text/NumberTexts.h"
#include "engine/base/Random.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/types/StageTaskType.h"

namespace Orvanta {
namespace {

const Fields<Mission> kTaskFields{
    {"id", &Mission::id},
    {"vitality", &Mission::vitality},
    {"navto", &Mission::navTo},
    {"type", &Mission::m_type, -1},
    {"preType", &Mission::m_preType, -1},
    {"target_str", &Mission::m_strTarget},
    {"target_cnt", &Mission::m_countTarget},
    {"reward", &Mission::rewards},
    {"desc", &Mission::desc},
    {"title", &Mission::title},
    {"target_cnt_a", &Mission::target_cnt_a},
    {"target_cnt_b", &Mission::target_cnt_b},
    {"weight", &Mission::weight, 1},
};

const Fields<Mission> kTableFields{
    {"type", &Mission::m_type, -1},
    {"vitality", &Mission::vitality},
    {"navto", &Mission::navTo},
    {"unlockStage", &Mission::unlockStage},
    {"id", &Mission::id},
    {"preType", &Mission::m_preType, -1},
    {"target_str", &Mission::m_strTarget},
    {"target_cnt", &Mission::m_countTarget},
    {"AchievementPoint", &Mission::m_getAchPoint},
    {"iconSrc", &Mission::m_iconFile},
    {"reward", &Mission::rewards},
    {"desc", &Mission::desc},
    {"title", &Mission::title},
    {"gameCenterId", &Mission::gameCenterId},
};

bool isBetween(int type, int first, int last) {
    return type >= first && type <= last;
}

// Daily missions, and the three tiers of each hundred of achievements. One job's row stands apart.
bool isCountType(int type) {
    if (isBetween(type, 800001, 800016) || isBetween(type, 2810, 2812)) return true;
    return type % 100 <= 2 && (isBetween(type, 2300, 3999) || isBetween(type, 4200, 4699));
}

bool isKeyType(int type) {
    return isBetween(type, 4000, 4022);
}

bool reachesTarget(const Mission& mission, int value) {
    using namespace StageTaskType;
    switch (static_cast<Type>(mission.m_type)) {
        case kKills:
        case kCombo:
        case kHealthLeft:
            return value >= mission.m_countTarget;
        case kJob:
            return value == mission.m_countTarget;
        case kTime:
            return value <= mission.m_countTarget;
        case kNoAid:
        case kAllMaps:
        case kAllTreasures:
        case kNoDebuff:
        case kNoHit:
        case kNoRevival:
        case kNothingBroken:
        case kNoItem:
        case kNoBurst:
        case kPass:
            return false;
    }
    return isCountType(mission.m_type) && value >= mission.m_countTarget;
}

void complete(Mission& mission) {
    mission.processCount = mission.m_countTarget;
    mission.percent = 1;
    mission.m_isComplete = true;
}

std::string fillTarget(const std::string& format, const std::string& text, int count) {
    if (format.find("%s") != std::string::npos) return formatChecked(format, {text});
    if (format.find("%d") != std::string::npos) return formatChecked(format, {count});
    return format;
}

}  // namespace

void Mission::loadConfig(const TiXmlElement* element) {
    kTaskFields.read(element, *this);
    m_isComplete = false;
}

void Mission::loadConfig(const rapidjson::Value& object) {
    kTableFields.read(object, *this);
    m_isComplete = isSyncToGameCenter = false;
}

void Mission::load(const IStreamIO& stream) {
    rewards.clear();
    stream >> m_type >> m_preType >> m_strTarget >> m_countTarget >> rewards >> desc >> title >>
        m_getAchPoint >> m_iconFile >> m_isComplete >> m_isClaimed >> processCount >> percent >> isShow >>
        gameCenterId >> isSyncToGameCenter;
}

void Mission::save(IStreamIO& stream) const {
    stream << m_type << m_preType << m_strTarget << m_countTarget << rewards << desc << title << m_getAchPoint
           << m_iconFile << m_isComplete << m_isClaimed << processCount << percent << isShow << gameCenterId
           << isSyncToGameCenter;
}

bool Mission::isComplete(int value) {
    if (reachesTarget(*this, value)) {
        complete(*this);
        return true;
    }
    if (isCountType(m_type)) {
        processCount = std::max(processCount, value);
        percent =
            m_countTarget > 0 ? static_cast<float>(processCount) / static_cast<float>(m_countTarget) : 0;
    }
    return false;
}

bool Mission::isComplete(const std::string& key) {
    if (!isKeyType(m_type) || key != m_strTarget) return false;
    complete(*this);
    return true;
}

void Mission::advance(const Mission& other) {
    processCount = std::max(processCount, other.processCount);
    percent = std::max(percent, other.percent);
    m_isComplete |= other.m_isComplete;
    m_isClaimed |= other.m_isClaimed;
}

bool Mission::isAsFar(const Mission& other) const {
    return processCount == other.processCount && m_isComplete == other.m_isComplete &&
           m_isClaimed == other.m_isClaimed;
}

void Mission::generateParam() {
    constexpr int kLowestLevel = 10, kHighestLevel = 40, kSpread = 10, kLevelsOfRange = 50;
    const MissionDesc* texts = MissionManager::getInstance()->getMissionDesc(m_type);
    if (!texts || texts->formula == MissionDesc::kFixed) return;
    const CharacterData* character = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    if (!character) return;

    const int level = std::clamp(character->m_saveLevel, kLowestLevel, kHighestLevel);
    const auto targetAt = [&](int steps) {
        const float share = (target_cnt_b - target_cnt_a) * static_cast<float>(steps) / kLevelsOfRange;
        return static_cast<int>(texts->formula == MissionDesc::kRising ? target_cnt_a + share
                                                                       : target_cnt_b - share);
    };
    const int easiest = targetAt(level - kSpread), hardest = targetAt(level + kSpread);
    m_countTarget = Random::between(std::min(easiest, hardest), std::max(easiest, hardest));
}

std::string Mission::getTitle() {
    if (title.empty()) {
        MissionManager& tables = *MissionManager::getInstance();
        if (const Mission* configured = tables.getConfigMission(m_type))
            return localized(title = configured->title);
        if (const MissionDesc* texts = tables.getMissionDesc(m_type)) title = texts->title;
    }
    return title = fillTarget(localized(title), m_strTarget, m_countTarget);
}

std::string Mission::getDesc() {
    MissionManager& tables = *MissionManager::getInstance();
    if (const MissionDesc* texts = tables.getMissionDesc(m_type)) {
        const bool isPlainPass = m_type == StageTaskType::kPass && m_strTarget.empty();
        return desc = fillTarget(localized(texts->desc),
                                 isPlainPass ? localized("id_through_stage") : m_strTarget, m_countTarget);
    }
    if (!desc.empty()) return localized(desc);
    const Mission* source = tables.getConfigMission(m_type);
    if (!source) source = DayMissionManager::getInstance()->getDayMissionRecordByKey(id);
    return localized(desc = source ? source->desc : "");
}

std::string Mission::getProcessDesc() const {
    if (isCountType(m_type)) return createCoinString(processCount) + "/" + createCoinString(m_countTarget);
    return m_isComplete ? "1/1" : "0/1";
}

}  // namespace Orvanta
