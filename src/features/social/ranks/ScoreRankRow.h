#pragma once

#include <string>

namespace engine {
class Widget;
}

namespace Orvanta {

// A place in a ranking by score, laid out as "UI/BossUI/BossDamageRankMiniNode.csb". The first three have
// medals.
struct ScoreRankRow {
    // From 10,000 on in ten thousands.
    static std::string describeScore(int score);

    // Null when the layout is missing.
    Widget* create(const std::string& layout) const;
    // Only its picture, if it has one.
    Widget* createBlank(const std::string& layout) const;

    // From 0.
    int index = 0;
    std::string name = {};
    int score = 0;
    std::string icon = {};
    // Nobody has this place yet: only its colour shows.
    bool isPlaceholder = false;
};

}  // namespace Orvanta
