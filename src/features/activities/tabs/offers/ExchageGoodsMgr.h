#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// Tests and takes the goods that an exchange asks for. Ingredients are written as rewards are.
class ExchageGoodsMgr {
public:
    static bool isIngredientsEnough(const std::vector<std::string>& ingredients);
    static bool isIngredientEnough(const std::string& itemId, int count);
    static void reduceIngredients(const std::vector<std::string>& ingredients);
    // Of all that the player has in numbers.
    static void reduceIngredient(const std::string& itemId, int count);
};

}  // namespace Orvanta
