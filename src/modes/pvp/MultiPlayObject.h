#pragma once

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

// A fighter of a live match: what it does on one device, it does on the other.
class MultiPlayObject : public EntityObject {
public:
    static MultiPlayObject* create(const std::string& armatureName, const std::string& vehicleName);

    void changeEquipByInfoId(const std::string& equipId);
};

}  // namespace Orvanta
