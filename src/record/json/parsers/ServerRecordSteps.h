#pragma once

#include "record/json/parsers/RecordStep.h"

namespace Orvanta {

// All that the server's record holds, in the order in which it is applied: later steps build on earlier ones.
const RecordSteps& serverRecordSteps();

}  // namespace Orvanta
