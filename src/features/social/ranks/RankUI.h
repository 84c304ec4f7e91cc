#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "features/social/ranks/RankRows.h"
#include "features/social/ranks/RankUIDataManager.h"
#include "server/transport/ScreenWait.h"

namespace engine {
class Armature;
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;
struct OnlineFakePlayerInfo;

// The rankings of players and guilds. It stays unseen, behind the waiting indicator, until it has rows.
class RankUI : public ObservesOnStage<ModuleUI, RankUIDataManager, IRankUIDataObserver> {
public:
    static RankUI* create() { return createObject<RankUI>(); }
    RankUI();
    ~RankUI() override;
    bool init() override;
    void onEnter() override;
    // Adds one row.
    void update(float dt) override;

    void initRankView(RankTypeEnum type);
    void followRecord();
    void OBS_OnRankRefresh(const std::string& boardId, const std::vector<LeaderBoardData>& rows,
                           int version) override;
    void OBS_OnRankUnavailable(const std::string& boardId) override;

private:
    std::string getBoardId() const;
    Node* getTypeSlot(RankTypeEnum type) const;
    void addTypeButtons();
    void reveal();
    void showEmptyBoard();
    void _showSelectEffect();
    bool addRow();
    void showRowsAnew();

    void _refreshSelfRank();
    void takeSelfRank(const LeaderBoardData& row);
    void takeGuildRank(int rank);
    std::string _getRankRichStr(int rank) const;
    void _setPlayerRank(int rank);

    Widget* _createRankNode(const LeaderBoardData& row);
    ThumbUpState getThumbUpState(const LeaderBoardData& row) const;
    void thumbUp(const std::string& recordId);
    void askForDetails(const LeaderBoardData& row);
    void showDetails(const std::string& recordId, const OnlineFakePlayerInfo& details);

    OrvantaRichLabel* m_myRankLabel = nullptr;
    ListView* m_list = nullptr;
    RefPtr<Armature> m_selectArrow;
    std::optional<RankTypeEnum> m_curType;
    std::vector<LeaderBoardData> m_rows;
    // What was last shown of each board.
    std::map<std::string, int> m_boardVersions;
    int m_selfRank = -1;
    std::optional<int> m_guildRank;
    bool m_isSelfRankRequested = false;
    // Until there is something to show.
    std::optional<ScreenWait> m_wait;
    // On their way.
    std::set<std::string> m_thumbedBoards;
    std::string m_pendingDetailId;
};

}  // namespace Orvanta
