#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"

namespace Orvanta {

class FailureScreen;
class VictoryScreen;
struct ResultDic;

// Closes a stage with the victory or the failure screen, and hosts the windows that open above it.
class ResultLayer : public StateEnableModuleUI, public GuideHelper {
public:
    static ResultLayer* createWithResultDic(const ResultDic& result);
    ResultLayer();
    ~ResultLayer() override;
    using StateEnableModuleUI::init;
    bool init(const ResultDic& result);

    // Of every child.
    void setColor(const Color3B& color) override;
    // Its own controls guard themselves.
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

private:
    std::unique_ptr<VictoryScreen> m_victory;
    std::unique_ptr<FailureScreen> m_failure;
};

}  // namespace Orvanta
