#include "features/shop/gacha/GachaRankRows.h"

#include "features/social/ranks/ScoreRankRow.h"
#include "record/types/LeaderBoardData.h"

namespace Orvanta {

Widget* GachaRankRows::createRankNode(const LeaderBoardData& row, const std::string& layout) {
    return ScoreRankRow{row.rank, row.name, row.score, row.iconPath}.create(layout);
}

Widget* GachaRankRows::createEmptyRankNode(const LeaderBoardData& row, const std::string& layout) {
    return ScoreRankRow{.icon = row.iconPath}.createBlank(layout);
}

std::string GachaRankRows::_createScoreString(int score) {
    return ScoreRankRow::describeScore(score);
}

}  // namespace Orvanta
