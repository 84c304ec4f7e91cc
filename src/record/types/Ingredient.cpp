#include "record/types/Ingredient.h"

#include <algorithm>

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

Ingredient Ingredient::parseFromStr(const std::string& text) {
    const std::size_t colon = text.find(':');
    if (colon == std::string::npos || colon + 1 == text.size()) return {text, 1};
    return {text.substr(0, colon), std::max(1, std::atoi(text.c_str() + colon + 1))};
}

bool isIngredientEnough(const Ingredient& ingredient) {
    const int* owned = findRecord(GameRecord::getInstance()->firstAttr_ownMaterialMap, ingredient.id);
    return (owned ? *owned : 0) >= ingredient.count;
}

bool isIngredientEnough(const std::vector<Ingredient>& ingredients) {
    return std::ranges::all_of(ingredients, [](const Ingredient& one) { return isIngredientEnough(one); });
}

void reduceIngredient(const std::vector<Ingredient>& ingredients) {
    for (const Ingredient& one : ingredients) GameRecord::getInstance()->addMaterials(one.id, -one.count);
}

}  // namespace Orvanta
