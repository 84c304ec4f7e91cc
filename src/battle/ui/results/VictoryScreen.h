#pragma once

namespace Orvanta {

class ResultLayer;
class RewardBoxes;
class TeamExpGain;
class WinExits;
struct ResultDic;
struct SimpleInfo;
struct StageRecordInfo;

// The screen of a won stage: first its tasks, stars and rewards, then after a touch the team's experience and
// the exits. All that it gives waits in `RecordHelper` until the server has accepted the win.
class VictoryScreen {
public:
    VictoryScreen(ResultLayer& layer, Node& root, const ResultDic& result);
    ~VictoryScreen();

private:
    const SimpleInfo& stage() const;
    // Answers how many stars they give: all where a stage has none.
    int showTasks(StageRecordInfo* record);
    void showTask(int row, const std::string& text, bool isDone);
    void showStatistics(const ResultDic& result);
    void showStars(int stars);
    void showContinuePrompt(int passLevel);
    void celebrateThreeStars(Node& place);
    void giveCopper();
    void addExits(int stars);

    void _showNextInfoUI();
    void onExitsShown();
    void checkAndShowGuide();

    ResultLayer& m_layer;
    Node& m_rootNode;
    std::string m_stageName;
    bool m_isFirstPass;
    Node* m_rewardPanel = nullptr;
    Node* m_levelPanel = nullptr;
    std::unique_ptr<RewardBoxes> m_boxes;
    std::unique_ptr<TeamExpGain> m_experience;
    std::unique_ptr<WinExits> m_exits;
    bool m_readyToContinue = false;
};

}  // namespace Orvanta
