#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;
struct Mission;

// One achievement with its rewards, and a button that asks for them.
class AchievementConfirmLayer : public ModuleUI, public GuideHelper {
public:
    static AchievementConfirmLayer* create(Mission* mission) {
        return createObject<AchievementConfirmLayer>(mission);
    }
    using ModuleUI::init;
    bool init(Mission* mission);
    void registerNeedToGuideNode() override;

    // Hears true when the window has closed by its get button.
    std::function<void(bool)> m_onGet;

private:
    void showGetButton(bool canClaim);
    void showRewards(const std::vector<std::string>& rewards);
    void get();

    ButtonWithLabel* m_getBtn = nullptr;
};

}  // namespace Orvanta
