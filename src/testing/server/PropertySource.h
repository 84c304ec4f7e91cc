#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace Orvanta {

// Something that makes a character stronger. An object at file scope is enough: from then on it counts in all
// properties that the stand-in tells.
class PropertySource {
public:
    // Attack, defence, hit points and skill.
    using Adds = std::array<int, 4>;
    using Function = Adds (*)(const Value& player, const Value& character);

    explicit PropertySource(Function function) { all().push_back(function); }

    static Adds sumAll(const Value& player, const Value& character);
    // The members "atk", "def", "hp" and "skill", times the factor.
    static Adds read(const Value& numbers, float factor = 1);
    static void accumulate(Adds& sum, const Adds& adds);

private:
    static std::vector<Function>& all();
};

}  // namespace Orvanta
