#pragma once

#include <map>
#include <string>
#include <string_view>

#include "battle/world/drama/DramaLogicData.h"

namespace Orvanta {

class EntityObject;
class GameFrame;
class GameWorld;
class GuideHelper;
class OperateLayer;
class WorldDramaCommand;

// What a behavior gets when its command starts. A parameter that the statement lacks is 0 or the empty text.
struct DramaCall {
    WorldDramaCommand& command;
    std::vector<Param> params;
    // Each is null when there is none.
    GameFrame* frame = nullptr;
    GameWorld* world = nullptr;
    OperateLayer* controls = nullptr;
    GuideHelper* guide = nullptr;
    // The statement's object, when that is an entity.
    EntityObject* entity = nullptr;

    bool has(std::size_t index) const { return index < params.size(); }
    float number(std::size_t index) const { return has(index) ? params[index].value : 0; }
    int integer(std::size_t index) const { return static_cast<int>(std::clamp(number(index), -2e9f, 2e9f)); }
    Vec2 point(std::size_t index) const { return {number(index), number(index + 1)}; }
    std::string text(std::size_t index) const { return has(index) ? params[index].strValue : ""; }
    bool yes(std::size_t index) const { return text(index) == "yes"; }
    bool yesOrAbsent(std::size_t index) const { return !has(index) || yes(index); }
};

// Behaviors by name; they are passed over when what they need isn't there.
struct DramaBehaviorTable {
    enum class Need { Nothing, Frame, World, Controls, Guide, Entity };

    Need need;
    std::map<std::string_view, void (*)(const DramaCall&), std::less<>> behaviors;
};

using DramaBehaviorTables = std::vector<DramaBehaviorTable>;

// Of the object "world".
const DramaBehaviorTables& battleBehaviors();
const DramaBehaviorTables& storyBehaviors();
// Of "worldGuide", of "dramaManager" and of every other object.
const DramaBehaviorTables& guideBehaviors();
const DramaBehaviorTables& managerBehaviors();
const DramaBehaviorTables& entityBehaviors();

}  // namespace Orvanta
