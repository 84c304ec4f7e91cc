#include "battle/actors/EntityCreateHelper.h"

namespace Orvanta {

EntityObject* EntityCreateHelper::createPlayerByRoleData(const CharacterData*, const std::string&, bool) {
    return NOT_BUILT("EntityCreateHelper::createPlayerByRoleData");
}

EntityObject* EntityCreateHelper::createSetInfoIdPlayer(const std::string&, const std::string&, int) {
    return NOT_BUILT("EntityCreateHelper::createSetInfoIdPlayer");
}

}  // namespace Orvanta
