#pragma once

#include <functional>
#include <string>

namespace engine {
class Label;
class Node;
class Sprite;
class Widget;
}  // namespace engine

namespace Orvanta {

struct LeaderBoardData;

// Whether the player can give a row a thumbs-up.
enum class ThumbUpState { open, given, own, usedUp };

struct RankRowActions {
    std::function<void()> thumbUp;
    std::function<void()> showPlayer;
};

Widget* createPowerRankRow(const LeaderBoardData& row, ThumbUpState thumb, const RankRowActions& actions);
Widget* createGuildRankRow(const LeaderBoardData& row, ThumbUpState thumb, const RankRowActions& actions);

// A number, or for the first three a medal in the label's place, which is returned. The background's picture
// for those has a name that ends in the rank and this.
Sprite* showRank(int rank, Label& label, Sprite& background, const char* backgroundEnd);

}  // namespace Orvanta
