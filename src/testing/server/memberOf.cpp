/*
 * Looks up a key and answers by reference even on a miss, with one shared empty value.
 */
#include "testing/server/memberOf.h"

#include "core/base/FindRecord.h"

namespace Orvanta {

const engine::Value& memberOf(const engine::Value& map, const std::string& key) {
    static const engine::Value none;
    const engine::Value* member = findRecord(map.asMap(), key);
    return member ? *member : none;
}

}  // namespace Orvanta
