#include "server/pending/WonBattle.h"

#include <algorithm>

#include "record/json/parsers/Reply.h"

namespace Orvanta {

// The duel has its numbers in a part of its own.
bool WonBattle::isIn(const ReplyObject& record) const {
    const ReplyObject duel = record.object("duelData");
    return std::ranges::any_of(before, [&](const auto& entry) {
        const auto& [name, value] = entry;
        return record.get(name.c_str(), duel.get(name.c_str(), value)) != value;
    });
}

}  // namespace Orvanta
