#pragma once

#include <string>
#include <vector>

#include "features/social/ranks/ScoreRankRow.h"
#include "record/types/PubBossBoardData.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// The ranking in a window of a boss or a fort: some rows at once, the others one a frame.
class BossRankList {
public:
    explicit BossRankList(std::string rowLayout) : m_rowLayout(std::move(rowLayout)) {}

    // In the place of what it showed.
    void show(std::vector<ScoreRankRow> rows, int atOnce);
    void show(const std::vector<PubBossBoardData>& ranking, int atOnce);
    // Adds up to so many of the rows that wait.
    void syncRankData(int count);

    // Its window binds it.
    ListView* m_view = nullptr;

private:
    std::string m_rowLayout;
    std::vector<ScoreRankRow> m_rows;
    std::size_t m_shown = 0;
};

}  // namespace Orvanta
