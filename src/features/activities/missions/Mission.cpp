/*
 * Reads a mission from an XML element through a table that ties attribute names to members.
 */
#include "features/activities/missions/Mission.h"

#include "config/reading/Fields.h"

namespace Orvanta {
namespace {

// The names belong to the data files, and several differ from their members. The third value,
// where given, equals the member's own default in the struct.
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

}  // namespace

void Mission::loadConfig(const TiXmlElement* element) {
    kTaskFields.read(element, *this);
    // Only completion is reset here; processCount and m_isClaimed aren't touched, so a reused
    // object keeps them.
    m_isComplete = false;
}

std::string Mission::getTitle() {
    return NOT_BUILT("Mission::getTitle");
}

std::string Mission::getDesc() const {
    return NOT_BUILT("Mission::getDesc");
}

std::string Mission::getProcessDesc() const {
    return NOT_BUILT("Mission::getProcessDesc");
}

}  // namespace Orvanta
