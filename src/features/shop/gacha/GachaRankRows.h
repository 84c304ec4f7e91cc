#pragma once

#include <string>

namespace engine {
class Widget;
}

namespace Orvanta {

struct LeaderBoardData;

// The rows of the limited gacha's board. Null when the layout is missing.
class GachaRankRows {
public:
    static Widget* createRankNode(const LeaderBoardData& row, const std::string& layout);
    static Widget* createEmptyRankNode(const LeaderBoardData& row, const std::string& layout);
    // From 10,000 on in ten thousands.
    static std::string _createScoreString(int score);
};

}  // namespace Orvanta
