#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

// Hears the server's answers about the growth of equipment.
class IEquipFuncObserver : public Observer<IEquipFuncObserver> {
public:
    virtual void OBS_forceResult(bool /*isOk*/, int /*equipId*/, int /*critLevel*/) {}
    virtual void OBS_autoForceResult(bool /*isOk*/, int /*equipId*/, int /*critLevel*/) {}
    virtual void OBS_refinResult(bool /*isOk*/, int /*equipId*/) {}
    virtual void OBS_transferResult(bool /*isOk*/, int /*sourceId*/, int /*targetId*/) {}
};

}  // namespace Orvanta
