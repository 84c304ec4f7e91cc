#pragma once

#include "engine/events/KeyCode.h"

namespace Orvanta {

class EntityObject;
class GameFrame;
class GameWorld;
class OperateLayer;

// Keys for those who make the game: they cheat, and try effects out. Only in debug mode.
class DeveloperKeys {
public:
    explicit DeveloperKeys(OperateLayer& layer) : m_layer(layer) {}

    void onKeyPressed(KeyCode key, EntityObject& fighter);

private:
    // F1 is 1.
    void onFunctionKey(int number, EntityObject& fighter, GameFrame& battle);
    void onDigit(int digit, EntityObject& fighter, GameFrame& battle);
    void onLetter(char letter, EntityObject& fighter, GameFrame& battle);
    void addTestEnemy(GameFrame& battle, float x);
    void showInterface(GameFrame& battle, bool isShown);
    void togglePause(GameFrame& battle);

    OperateLayer& m_layer;
    int m_testEntCount = 0;
    bool m_isDebugPaused = false;
};

// The letter in lower case, or 0 for any other key.
char letterOf(KeyCode key);

}  // namespace Orvanta
