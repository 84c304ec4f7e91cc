#include "testing/server/PropertySource.h"

#include "core/base/ClampedNumbers.h"
#include "testing/server/memberOf.h"

namespace Orvanta {

PropertySource::Adds PropertySource::sumAll(const Value& player, const Value& character) {
    Adds sum{};
    for (const Function function : all()) accumulate(sum, function(player, character));
    return sum;
}

PropertySource::Adds PropertySource::read(const Value& numbers, float factor) {
    const auto of = [&](const char* key) {
        return Value(memberOf(numbers, key).asDouble() * factor).asInt();
    };
    return {of("atk"), of("def"), of("hp"), of("skill")};
}

void PropertySource::accumulate(Adds& sum, const Adds& adds) {
    for (std::size_t stat = 0; stat < sum.size(); ++stat) sum[stat] = clampedSum(sum[stat], adds[stat]);
}

std::vector<PropertySource::Function>& PropertySource::all() {
    static std::vector<Function> functions;
    return functions;
}

}  // namespace Orvanta
