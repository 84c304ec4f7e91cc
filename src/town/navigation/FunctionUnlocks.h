#pragma once

#include "town/navigation/UnlockAnnouncer.h"

namespace Orvanta {

class MainTownScene;
struct FuncUnlockData;

// Opens the town's functions as the player reaches them, marks those still locked, and tells which is next.
class FunctionUnlocks {
public:
    FunctionUnlocks(MainTownScene& town, Node& layoutRoot);

    void check();
    void refreshForecast();
    UnlockAnnouncer& getAnnouncer() { return m_announcer; }

private:
    void checkButton(const FuncUnlockData& condition, Node& button);
    void checkBuilding(const FuncUnlockData& condition, Node& title);
    void _showForecastNode(FuncUIType type);

    MainTownScene& m_town;
    Node& m_root;
    Node* m_forecast;
    UnlockAnnouncer m_announcer;
};

}  // namespace Orvanta
