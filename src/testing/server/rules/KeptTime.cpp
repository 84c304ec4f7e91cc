#include "testing/server/rules/KeptTime.h"

#include <span>

#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"

namespace Orvanta {
namespace {

void correct(Value& value, std::span<const std::string> path, int latest) {
    if (path.empty()) {
        if (value.asInt() > latest) value = latest;
        return;
    }
    for (const auto& [key, member] : value.asMap())
        if (path.front() == "*" || path.front() == key) correct(value[key], path.subspan(1), latest);
}

}  // namespace

KeptTime::KeptTime(const char* path, int mostAhead)
    : m_path(splitToStringVector(path, "/")), m_mostAhead(mostAhead) {
    all().push_back(this);
}

void KeptTime::correctAll(Value& player) {
    for (const KeptTime* time : all())
        correct(player, time->m_path, static_cast<int>(now()) + time->m_mostAhead);
}

// Filled while the program's objects are built, in any order.
std::vector<const KeptTime*>& KeptTime::all() {
    static std::vector<const KeptTime*> times;
    return times;
}

}  // namespace Orvanta
