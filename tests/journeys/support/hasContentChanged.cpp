#include "journeys/support/hasContentChanged.h"

#include "engine/base/Value.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

bool saysNothing(const Value& member) {
    switch (member.kind()) {
        case Value::Kind::text:
        case Value::Kind::list:
            return false;
        case Value::Kind::map:
            return member.asMap().empty();
        default:
            return member.asDouble() == 0;
    }
}

Value withoutNothing(const Value& whole) {
    if (whole.kind() != Value::Kind::map) return whole;
    ValueMap members;
    for (const auto& [name, member] : whole.asMap())
        if (const Value content = withoutNothing(member); !saysNothing(content)) members[name] = content;
    return members;
}

Value readContent(const std::string& text) {
    Value content = valueOfJson(text);
    for (const char* time : {"energyCountedAt", "countedDay"}) content[time] = Value();
    for (const char* refill : {"times", "fresh_time"}) content["soul"]["pillage"][refill] = Value();
    return withoutNothing(content);
}

}  // namespace

bool hasContentChanged(const std::string& before, const std::string& after) {
    return before != after && !(readContent(before) == readContent(after));
}

}  // namespace Orvanta
