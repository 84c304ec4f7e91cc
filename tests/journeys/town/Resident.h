#pragma once

#include "journeys/modes/HubJourney.h"

namespace Orvanta {

// Somebody who lives in the town: pays, claims, draws and sleeps there.
class Resident : public HubJourney {
public:
    // After a scene or a login.
    void waitForTown();
    // In the charge shop, from the town and back.
    void buy(const std::string& product);
    void buyInShop(const std::string& product);
    // By their own ways out.
    void closeAll();
    void leaveTopWindow();
    // So many stay open.
    void leaveWindowsAbove(std::size_t depth);
    // The first that shows, in the window on top if there is one.
    bool tapOneOf(std::initializer_list<const char*> names);
    // Into the town of another day.
    void sleepFor(int days);
    // All at once. Answers what they said.
    std::string claimMails();
    void chooseEvent(const std::string& id);
    // All that the window in front has ready for the player. Answers how much it was.
    int takeGifts();

    void drawInTavern(const std::string& button = "Btn1");
    void visitArena();
};

}  // namespace Orvanta
