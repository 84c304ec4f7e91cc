#pragma once

#include "features/companions/souls/ui/SoulTabController.h"

namespace engine {
class ListView;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;
class SoulPillageCharItem;
struct SoulPillageTargetMiniData;

// The tab of pillage: whom the player can fight for this soul, and how often.
class SoulRobTabController : public SoulTabController {
public:
    using SoulTabController::SoulTabController;

    void onStartup() override;
    void refreshUI() override;
    void onHelpDetailClicked() override;
    void update(float dt) override;

    void refreshTime();
    void refreshCount();
    void refreshContent();
    SoulPillageCharItem* createPillageItem(const SoulPillageTargetMiniData& target);

private:
    static constexpr float kClockSeconds = 1;

    ListView* m_targets = nullptr;
    OrvantaRichLabel* m_countLabel = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    float m_untilRefresh = kClockSeconds;
};

}  // namespace Orvanta
