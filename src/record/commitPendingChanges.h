#pragma once

#include "record/RecordHelper.h"

namespace Orvanta {

// What the helper has collected becomes the record's; the next change begins with a new helper.
inline void commitPendingChanges() {
    RecordHelper::getInstance()->syncWithGameRecord();
    RecordHelper::deleteInstance();
}

}  // namespace Orvanta
