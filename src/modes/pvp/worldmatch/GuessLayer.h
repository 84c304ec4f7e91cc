#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/windows/ModuleUI.h"
#include "engine/ui/CheckBox.h"
#include "modes/pvp/worldmatch/SchedulePhase.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

class ButtonWithLabel;

// A bet of copper on one player of the coming matches.
class GuessLayer : public ModuleUI {
public:
    // With the id of a candidate who was bet on already, it only shows that.
    static GuessLayer* create(const std::vector<SinglePlayerInfo>& candidates, SchedulePhase phase,
                              const std::string& betRecordId, const std::vector<int>& stakes) {
        return createObject<GuessLayer>(candidates, phase, betRecordId, stakes);
    }
    using ModuleUI::init;
    bool init(const std::vector<SinglePlayerInfo>& candidates, SchedulePhase phase,
              const std::string& betRecordId, const std::vector<int>& stakes);

    // Hears the player's bets once the server has taken this one.
    std::function<void(const std::vector<GuessRecordData>&)> m_resultCallback;
    // Whether bets on these candidates are still taken.
    std::function<bool()> m_isOpen;

private:
    void showStake(int number);
    void chooseStake(int number, CheckBox::EventType event);
    void showCandidates(std::vector<SinglePlayerInfo> candidates, const std::string& betRecordId);
    void markSlot(Node& slot);
    void makeReadOnly();
    void bet();

    std::vector<int> m_stakes;
    std::vector<CheckBox*> m_checkBoxes;
    std::vector<Widget*> m_candidateButtons;
    ButtonWithLabel* m_betBtn = nullptr;
    RefPtr<Node> m_chooseMark;
    SchedulePhase m_phase{};
    // From 1; -1 for none.
    int m_stakeNumber = -1;
    SinglePlayerInfo m_chosen;
};

}  // namespace Orvanta
