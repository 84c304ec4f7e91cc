#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LockClick.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class LoadingBar;
class Widget;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;

enum class CuihuoState : int { Idle = 0, Heating = 1, Coasting = 2, Finished = 3, GuidePause = 4 };

// The quench: the heat rises frame by frame from one tap to the next, and then runs out.
class CuihuoLayer : public ModuleUI, public GuideHelper {
public:
    static CuihuoLayer* create() { return createObject<CuihuoLayer>(); }
    bool init() override;
    void update(float) override;
    void registerNeedToGuideNode() override;

    void onCuihuoBtnClicked();
    void setClosable(bool isClosable);
    CuihuoState getState() const { return m_state; }

    // With the heat, from 0 to 100; never when the window is closed before.
    std::function<void(int heat)> m_onFinish;

private:
    void heat();
    void coast();
    void finish();
    void _refreshCuihuoBtn();

    CuihuoState m_state = CuihuoState::Idle;
    float m_heatValue = 0;
    // For each frame.
    float m_accSpeed = 0;
    float m_speed = 0;
    float m_decSpeed = 0;
    LoadingBar* m_bar = nullptr;
    ButtonWithLabel* m_button = nullptr;
    Widget* m_closeButton = nullptr;
    LockClick m_tapLock;
};

}  // namespace Orvanta
