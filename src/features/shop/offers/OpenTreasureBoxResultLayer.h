#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// What treasure boxes held. It is the player's already; the rewards of several appear one after another.
class OpenTreasureBoxResultLayer : public ModuleUI {
public:
    // For each box its rewards, with commas between.
    static OpenTreasureBoxResultLayer* create(const std::string& boxId,
                                              const std::vector<std::string>& rewards) {
        return createObject<OpenTreasureBoxResultLayer>(boxId, rewards);
    }
    using ModuleUI::init;
    bool init(const std::string& boxId, const std::vector<std::string>& rewards);

    // Off once there are too few boxes for another round.
    void _refreshAgainBtn();

private:
    enum class State { showing, done };

    void openAgain();
    void takeResult(const std::vector<std::string>& rewards);
    void _refreshResultShow();
    static Node* _genRewardLayout(const std::string& rewards);
    void _updateListView();
    void placeReward(const std::string& reward);
    Widget* getLayout(int row);

    ButtonWithLabel* m_againBtn = nullptr;
    std::vector<std::string> m_rewards;
    std::string m_boxId;
    State m_state = State::showing;

    // Only for several boxes.
    ListView* m_listView = nullptr;
    OrvantaRichLabel* m_openInfoLabel = nullptr;
    int m_boxIndex = 0;
    int m_itemIndex = 0;
    int m_placed = 0;
    std::vector<Widget*> m_rows;
};

}  // namespace Orvanta
