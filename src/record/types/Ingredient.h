#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// A material, and how much of it something takes.
struct Ingredient {
    // From "id:count". A count that is missing or below 1 is 1.
    static Ingredient parseFromStr(const std::string& text);

    bool operator==(const Ingredient&) const = default;

    std::string id;
    int count = 1;
};

// What a step of growth takes.
struct Recipe {
    std::string name;
    std::vector<Ingredient> ingredients;
};

// Among the player's materials.
bool isIngredientEnough(const Ingredient& ingredient);
bool isIngredientEnough(const std::vector<Ingredient>& ingredients);
void reduceIngredient(const std::vector<Ingredient>& ingredients);

}  // namespace Orvanta
