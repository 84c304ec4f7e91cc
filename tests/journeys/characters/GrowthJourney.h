#pragma once

#include "journeys/support/Journey.h"

namespace Orvanta {

// The veteran on the way to making the heroes stronger. Ayla is character 1, Old Wen 2 and Bram 3.
class GrowthJourney : public Journey {
public:
    static CharacterData& ayla() { return record().m_characterDataMap.at(1); }

    void enter(const Preparation& prepare = nullptr) { enterAs("veteran", prepare); }
    void openHeroes(const char* tab = nullptr) {
        tap("charBtn");
        waitFor("char-info-node/power-richlabel");
        wait(1);
        if (tab) tap(std::string("head-btns-node/") + tab);
    }
    int shownPower() { return numberOf("char-info-node/power-richlabel"); }
};

}  // namespace Orvanta
