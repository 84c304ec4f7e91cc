#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class ButtonWithLabel;
struct GoldMineLevelCfg;
struct GoldMineMineData;

// The card of one mine, with the button that fits its state.
class GoldMineMineNode : public Widget {
public:
    enum class State { idle = 0, working = 1, finished = 2 };

    static GoldMineMineNode* create() { return createObject<GoldMineMineNode>(); }

    bool init() override;
    void refreshUI(const std::string& userId, int mineId);
    void refreshUI();
    // Once a second.
    void updateWorking();

    State getStateHash() const;
    bool isSelf() const;
    bool isIdle() const { return getStateHash() == State::idle; }
    bool isWorking() const { return getStateHash() == State::working; }
    bool isWorkOut() const { return getStateHash() == State::finished; }
    bool isUnlock() const;
    const GoldMineMineData& getMineData() const;
    // Seconds until the work ends.
    int getColdTime() const;

    void onWorkBtnClicked();
    void onUpgradeBtnCLicked();

private:
    const GoldMineLevelCfg& getLevelCfg() const;
    void showLabel(const char* name, bool isShown, const std::string& text);
    void refreshLabels();
    void refreshTime();
    void refreshBtns();
    void refreshArm();
    bool canBeRobbed() const;
    void doWorking();
    void doClaim();
    void doSteal();

    std::string m_userId;
    int m_mineId = 0;
    // As it is drawn.
    State m_state = State::idle;

    Node* m_layout = nullptr;
    Armature* m_picture = nullptr;
    ButtonWithLabel* m_workBtn = nullptr;
    ButtonWithLabel* m_upgradeBtn = nullptr;
    // Beside the upgrade button.
    Vec2 m_workPlace;
};

}  // namespace Orvanta
