#pragma once

#include <functional>

#include "engine/base/Color.h"

namespace Orvanta {

class EntityObject;
class GameWorld;
struct OnlineFakePlayerMiniInfo;
enum class UIWorldSceneType : int;

// The figures that walk through hubs, with their names over their heads.
namespace hub_figures {

// The team's leader, in the place of the world's player; null without one.
EntityObject* addPlayer(GameWorld& world, float x, const Color3B& titleColor);
void showPlayerName(EntityObject& player, const Color3B& titleColor);
// A tap on the figure offers a button for `view`.
void addOnlinePlayer(GameWorld& world, const OnlineFakePlayerMiniInfo& info, float x,
                     const std::function<void()>& view);
void addRandomPlayer(GameWorld& world, UIWorldSceneType hub);
// All but the player get new places.
void scatter(GameWorld& world);
// So that none lies on another.
void spreadNames(GameWorld& world);

}  // namespace hub_figures

}  // namespace Orvanta
