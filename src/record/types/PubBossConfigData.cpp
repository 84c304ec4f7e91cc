#include "record/types/PubBossConfigData.h"

#include "config/reading/Fields.h"
#include "core/base/SecondsOfDay.h"
#include "core/text/TimeTexts.h"
#include "player/time/secondsUntil.h"
#include "record/json/JsonReader.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

namespace {

const Fields<PubBossFightCountCfg> kPriceFields{
    {"Id", &PubBossFightCountCfg::Id},         {"Number", &PubBossFightCountCfg::Number},
    {"CdTime", &PubBossFightCountCfg::CdTime}, {"PriceType", &PubBossFightCountCfg::PriceType},
    {"Cost", &PubBossFightCountCfg::Cost},
};

const Fields<PubBossConfigData> kBossFields{
    {"Time", &PubBossConfigData::timeRanges, JsonReader::parsePubBossTimeConfig},
    {"Id", &PubBossConfigData::Id},
    {"Hp", &PubBossConfigData::Hp},
    {"Attack", &PubBossConfigData::Attack},
    {"Defence", &PubBossConfigData::Defence},
    {"Skill", &PubBossConfigData::Skill},
    {"HpAdd", &PubBossConfigData::HpAdd},
    {"AttackAdd", &PubBossConfigData::AttackAdd},
    {"DefenceAdd", &PubBossConfigData::DefenceAdd},
    {"SkillAdd", &PubBossConfigData::SkillAdd},
    {"Level", &PubBossConfigData::Level},
    {"AddLevel", &PubBossConfigData::AddLevel},
    {"SubtractLevel", &PubBossConfigData::SubtractLevel},
    {"LevelLimit", &PubBossConfigData::LevelLimit},
    {"InspireCost", &PubBossConfigData::InspireCost},
};

int secondsUntilToday(int timeOfDay) {
    return secondsUntil(getNetworkTimeAtTotay(timeOfDay / 3600, timeOfDay % 3600 / 60, 0));
}

}  // namespace

void PubBossFightCountCfg::load(const JsonValue& row) {
    kPriceFields.read(row, *this);
}

void PubBossConfigData::load(const JsonValue& row) {
    kBossFields.read(row, *this);
}

bool PubBossConfigData::isActive() const {
    return std::ranges::any_of(timeRanges, [](const PubBossRange& range) {
        return secondsUntilToday(range.startSec) <= 0 && secondsUntilToday(range.endSec) >= 0;
    });
}

int PubBossConfigData::getNextStartTime() const {
    if (timeRanges.empty() || isActive()) return -1;
    for (const PubBossRange& range : timeRanges)
        if (secondsUntilToday(range.startSec) >= 0) return range.startSec;
    return timeRanges.front().startSec;
}

int PubBossConfigData::getLeftTime() const {
    if (timeRanges.empty()) return secondsUntilToday(kSecondsOfDay);
    for (const PubBossRange& range : timeRanges) {
        if (const int wait = secondsUntilToday(range.startSec); wait > 0) return wait;
        if (const int left = secondsUntilToday(range.endSec); left >= 0) return left;
    }
    return secondsUntilToday(timeRanges.front().startSec) + kSecondsOfDay;
}

PubBossFightCountCfg PubBossConfigData::getFightCountCfg(int count) const {
    if (fightCounts.empty()) return {};
    return fightCounts[std::clamp(count, 0, static_cast<int>(fightCounts.size()) - 1)];
}

}  // namespace Orvanta
