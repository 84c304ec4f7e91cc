#pragma once

#include "journeys/support/Windows.h"
#include "town/hub/MainTownScene.h"

// The town, and what a player goes there for.
namespace Orvanta {

inline MainTownScene& town() {
    return *MainTownScene::getSelf();
}

// A record at this level, with none of the town's functions yet.
void setBack(Value& player, int wonStages, int level);

// After a scene or a login.
void waitForTown();
void goToMap();
void goToMapAndBack();
// Into the town of another day.
void sleepFor(int days);

// A window or scene, by its class. How it closes is for its own journeys.
void expectAndClose(const std::string& name);
// It is a scene, whose way out leads to the town.
void leaveGacha();

// The special modes, each behind its tab.
void openHub(const std::string& tab);
void waitForHub();

// In the charge shop, from the town and back.
void buy(const std::string& product);
void buyInShop(const std::string& product);
// All at once. Answers what they said.
std::string claimMails();
void chooseEvent(const std::string& id);
void drawInTavern(const std::string& button = "Btn1");
void visitArena();

}  // namespace Orvanta
