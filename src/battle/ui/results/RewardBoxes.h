#pragma once

namespace Orvanta {

class ItemBoxWithText;
struct SimpleInfo;

// The three boxes of a won stage. What is in them is among the pending changes before they open.
class RewardBoxes {
public:
    explicit RewardBoxes(Node& panel) : m_panel(panel) {}

    // One box opens for each star, with a reward drawn from its list.
    void _showNormalRewardUI(const SimpleInfo& stage, int stars);
    // One chest gives the fixed rewards, one after the other.
    void _showFirstPassRewardUI(const SimpleInfo& stage);

private:
    struct Prize {
        std::string reward;
        int times = 1;
    };

    // Boxes count from 1, as in the layout.
    template <class T = Node>
    T* part(const char* name, int box) const;
    bool hasPrize(int box) const { return box <= static_cast<int>(m_prizes.size()); }
    void addPrize(const std::string& reward, int times);
    void openNormalBox(int box);
    void revealNormalPrize(int box);
    void centrePrizes();
    void openFirstPassChest();
    void _showFirstRewardBox(int box);

    Node& m_panel;
    // From the first box on; an empty reward for a box that holds nothing.
    std::vector<Prize> m_prizes;
};

}  // namespace Orvanta
