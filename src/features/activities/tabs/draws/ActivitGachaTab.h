#pragma once

#include <functional>
#include <string>

#include "features/activities/tabs/draws/ChestTab.h"

namespace engine {
class Armature;
}  // namespace engine

namespace Orvanta {

// A cauldron that gives one reward for each draw; the draws fill the chests.
class ActivitGachaTab : public ChestTab {
public:
    static ActivitGachaTab* create(const ActivityInfo* activity) {
        return createObject<ActivitGachaTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void updateData(int openedChest);
    // Draws.
    void onBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    int getChestValue() const override { return m_activity->basic.progress; }
    std::string describeTarget(int target) const override;
    void playDrawEffect(std::function<void()> tell);

    Node* m_itemSprite = nullptr;
    Armature* m_drawEffect = nullptr;
    std::string m_lastDrawItem;
};

}  // namespace Orvanta
