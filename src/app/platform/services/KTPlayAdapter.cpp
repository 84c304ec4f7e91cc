/*
 * Tells the listener, if one is set, that there is no community, whatever the argument says.
 */
#include "app/platform/services/KTPlayAdapter.h"

#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {

void KTPlayAdapter::setHasShequBtn(bool) {
    Director::instance().scheduler().runOnMainThread([] {
        if (m_onEnabledStatus) m_onEnabledStatus(false);
    });
}

}  // namespace Orvanta
