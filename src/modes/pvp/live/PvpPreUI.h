#pragma once

#include <array>
#include <functional>

#include "core/windows/ModuleUI.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

class ButtonWithLabel;

// Before a live fight: both characters, the own one on the left, who is ready, and the time that is left for
// it.
class PvpPreUI : public ModuleUI {
public:
    static constexpr int kBoth = -1;

    struct InitParam {
        std::function<void()> onReady;
        // The player has closed it.
        std::function<void()> onLeave;
        std::function<void()> onReadyTimeout;
        // It has gone with its scene.
        std::function<void()> onClosed;
        std::function<void()> onRoleChanged;
    };

    static PvpPreUI* create(const InitParam& param) { return createObject<PvpPreUI>(param); }
    using ModuleUI::init;
    bool init(const InitParam& param);

    // By the session's index.
    void refreshPlayerInfo(int networkIndex);
    void changePlayerReadyStatus(int networkIndex);
    void changeToReadyState();

    // Closes it, with all that the player has opened from it. It calls nobody back afterwards.
    void dismiss();

    void update(float dt) override;
    void enableUItouch(bool isEnabled) override { m_isTouchEnabled = isEnabled; }
    void onExit() override;

private:
    struct RoleNode {
        ItemBoxWithText* icon = nullptr;
        Sprite* readyPicture = nullptr;
    };

    // Also the way back.
    static int networkIndex2NodeIndex(int index);

    void bindRoleNode(RoleNode& node, const std::string& side);
    void chooseRoleId(int node);
    void changeRoleReadyStatus(int node);
    void onRoleChooseClick(ItemBoxTouchEventType event);
    void leave();
    void disableReadyButton();

    InitParam m_param;
    std::array<RoleNode, 2> m_roleNodes;
    ButtonWithLabel* m_readyBtn = nullptr;
    Label* m_timeLabel = nullptr;
    RefPtr<ModuleUI> m_roleList;
    // Below 0 the grace time runs.
    float m_timeLeft = 30;
    bool m_isTouchEnabled = true;
    bool m_isDismissed = false;
};

}  // namespace Orvanta
