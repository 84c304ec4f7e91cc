#pragma once

#include <string>

#include "config/FuncUIType.h"

namespace engine {
class Node;
class Sprite;
}  // namespace engine

namespace Orvanta {

class BaseWorld;
class EnvObject;

// Where the town shows one of its functions, and the picture that stands for it.
struct TownFunction {
    enum class Kind { none, button, building };

    // Each is null for another kind, and when the town lacks it.
    Node* findButton(Node& layoutRoot) const;
    EnvObject* findHouse(const BaseWorld& world) const;
    EnvObject* findTitle(const BaseWorld& world) const;

    const char* image;
    Kind kind = Kind::none;
    // The button's path, or what the names of the building's objects begin with.
    const char* entry = "";
};

// Tables may name other numbers: the town has nothing for those.
const TownFunction& getTownFunction(FuncUIType type);
std::string getFuncEnterImageName(FuncUIType type);
std::string getFuncIconFile(FuncUIType type);
// Null when the picture is missing.
Sprite* createFuncTitleSprite(FuncUIType type);

}  // namespace Orvanta
