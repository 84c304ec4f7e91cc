#pragma once

#include "record/json/parsers/RecordStep.h"

namespace Orvanta {

// All that the server's record holds, in the order in which it is applied: later steps build on earlier ones.
const RecordSteps& serverRecordSteps();
// A part of a record, which leaves all that it doesn't name.
void coverMembers(const std::string& part);
void coverMembers(JsonValue& part, JsonAllocator& allocator);

}  // namespace Orvanta
