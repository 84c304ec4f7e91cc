/*
 * Hands out one updater for the whole run, built on the first call and shared by its callers.
 */
#include "app/VersionUpdater.h"

namespace Orvanta {

VersionUpdater* VersionUpdater::getInstance() {
    static VersionUpdater instance;
    return &instance;
}

void VersionUpdater::load(const JsonValue&) {
    NOT_BUILT("VersionUpdater::load");
}

bool VersionUpdater::persentUpdateViewIfNeed() {
    return NOT_BUILT("VersionUpdater::persentUpdateViewIfNeed");
}

}  // namespace Orvanta
