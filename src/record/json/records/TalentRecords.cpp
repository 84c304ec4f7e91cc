#include "record/json/DescribeRecord.h"
#include "record/types/TalentNodeConfig.h"
#include "record/types/TalentOnlineData.h"

namespace Orvanta {

// The tree of talents.

template <>
RecordFields<TalentNodeConfig> describe() {
    return {
        {"name", &TalentNodeConfig::name},  {"cost", &TalentNodeConfig::cost, 9999},
        {"atk", &TalentNodeConfig::atk, 0}, {"def", &TalentNodeConfig::def, 0},
        {"hp", &TalentNodeConfig::hp, 0},   {"skill", &TalentNodeConfig::skill, 0},
    };
}

template <>
RecordFields<TalentOnlineData> describe() {
    return {
        {"points", &TalentOnlineData::points, 0}, {"atk", &TalentOnlineData::atk, 0},
        {"def", &TalentOnlineData::def, 0},       {"hp", &TalentOnlineData::hp, 0},
        {"skill", &TalentOnlineData::skill, 0},   {"index", &TalentOnlineData::index, -1},
    };
}

}  // namespace Orvanta
