#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Armature;
class Label;
}  // namespace engine

namespace Orvanta {

class ItemBoxWithText;

// The targets of the first seven days, each with a reward and a second one for being quick.
class SevenDayTargetUI : public ModuleUI {
public:
    static SevenDayTargetUI* create() { return createObject<SevenDayTargetUI>(); }
    bool init() override;

    int getDay() const { return m_selectedDay; }
    void showDay(int day);

private:
    enum class Reward { normal, limited };

    void initDayButtons();
    void showFinalChest();
    void showLeftTime(int seconds);
    void _refreshAllInfo();
    void _refreshDayBtn();
    void showTarget(int index);
    void showRewardBox(int index, Reward kind);
    bool isReached(int index) const;
    void claim(int index, Reward kind);
    void claimFinalChest();

    Label* m_leftTimeLabel = nullptr;
    Node* m_days = nullptr;
    Node* m_targets = nullptr;
    Armature* m_finalChest = nullptr;
    int m_selectedDay = 1;
    // 0 before the first day and 8 after the last.
    int m_currentDay = 1;
};

}  // namespace Orvanta
