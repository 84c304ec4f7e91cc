#include "modes/pvp/MultiPlayObject.h"

namespace Orvanta {

MultiPlayObject* MultiPlayObject::create(const std::string&, const std::string&) {
    return NOT_BUILT("MultiPlayObject::create");
}

void MultiPlayObject::changeEquipByInfoId(const std::string&) {
    NOT_BUILT("MultiPlayObject::changeEquipByInfoId");
}

}  // namespace Orvanta
