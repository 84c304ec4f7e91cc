#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "record/types/TowerFloorReward.h"

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// The end of a won floor of the tower: its rewards, and the way up or out.
class TowerWin : public ModuleUI, public GuideHelper {
public:
    // `onNext` starts the next floor. The copper always enters the record here, the rewards only with the
    // flag.
    static TowerWin* create(const std::string& title, int floor, bool hasNext, const TowerFloorReward& reward,
                            bool grantsLocally, const std::function<void()>& onNext) {
        return createObject<TowerWin>(title, floor, hasNext, reward, grantsLocally, onNext);
    }
    // What the window puts into the record, for who goes on without it.
    static void collect(const TowerFloorReward& reward, bool grantsLocally);
    using ModuleUI::init;
    bool init(const std::string& title, int floor, bool hasNext, const TowerFloorReward& reward,
              bool grantsLocally, const std::function<void()>& onNext);
    void update(float dt) override;
    void registerNeedToGuideNode() override;

private:
    void startCountdown();
    void offerOnlyExit();
    void playEntrance();
    // The first way out ends the others.
    bool beginLeaving();
    void goOn();
    void exit();

    std::function<void()> m_onNext;
    ButtonWithLabel* m_nextButton = nullptr;
    ButtonWithLabel* m_exitButton = nullptr;
    OrvantaRichLabel* m_countdownLabel = nullptr;
    Node* m_endLabel = nullptr;
    float m_secondsLeft = 0;
    bool m_isLeaving = false;
};

}  // namespace Orvanta
