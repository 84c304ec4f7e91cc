#include "features/activities/activities/ActivityTimeTexts.h"

#include "config/LocaleManager.h"
#include "core/text/CheckedFormat.h"

namespace Orvanta {

std::string getDHMSDesc(long seconds) {
    return getDHMDesc(seconds) + formatChecked("%02d%s", {seconds % 60, localized("sec")});
}

std::string getDHMDesc(long seconds) {
    return formatChecked("%d%s%02d%s%02d%s", {seconds / 86400, localized("day"), seconds % 86400 / 3600, localized("hour"), seconds % 3600 / 60, localized("min")});
}

}  // namespace Orvanta
