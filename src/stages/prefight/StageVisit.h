#pragma once

#include <string>

namespace Orvanta {

// The stage that the window is about, as the server's functions name it.
struct StageVisit {
    enum class Kind { normal, hard, coin };

    // On the chosen difficulty.
    static StageVisit of(const std::string& stageName);

    // "normal", "hard" or "coin".
    const char* kindText() const;
    // It may be entered only so often in a day.
    bool isLimited() const { return kind != Kind::normal; }
    // What its entries are counted under.
    const std::string& countedName() const { return kind == Kind::hard ? recordId : stageName; }
    // What activities multiply its drops by.
    int dropFactor() const;
    bool operator==(const StageVisit&) const = default;

    std::string stageName;
    std::string recordId;
    Kind kind = Kind::normal;
    int energyCost = 0;
    int suggestedPower = 0;
};

}  // namespace Orvanta
