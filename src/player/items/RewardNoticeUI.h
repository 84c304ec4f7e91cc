#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class Armature;
class ListView;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;

// The numbers are data.
enum class RewardNoticeType : int { congratulation = 0, firstCharge = 1 };

// Congratulates on rewards and shows each as an item box.
class RewardNoticeUI : public ModuleUI, public GuideHelper {
public:
    // The text may have markup. With `grant` the rewards enter the player's record, each so many times.
    static RewardNoticeUI* create(const std::string& text, const std::vector<std::string>& rewards,
                                  const std::function<void()>& onClose, bool grant, int times = 1) {
        return createObject<RewardNoticeUI>(text, rewards, onClose, grant, times);
    }
    using ModuleUI::init;
    virtual bool init(const std::string& text, const std::vector<std::string>& rewards,
                      const std::function<void()>& onClose, bool grant, int times);

    void setUIType(RewardNoticeType type);
    void registerNeedToGuideNode() override;

private:
    void showText(const std::string& text);
    void close();

    ListView* m_listView = nullptr;
    Armature* m_titleArmature = nullptr;
    Node* m_firstRewardNode = nullptr;
    ButtonWithLabel* m_rewardBtn = nullptr;
    std::function<void()> m_closeCallback;
};

// What the gift of a first charge holds. Null, and nothing shown, for an unknown gift.
RewardNoticeUI* showChargeRewardNotice(const std::string& title, const std::string& giftId,
                                       const std::function<void()>& onClose, bool grant);

}  // namespace Orvanta
