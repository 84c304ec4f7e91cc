#pragma once

#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

class StageInfoUI;

// Carries the stage window on the stack of windows. It is built once and filled anew for each stage.
class PrefightUI : public ModuleUI, public GuideHelper {
public:
    static PrefightUI* create(const std::string& stageName);
    // The same, shown as a page of its own under this guide.
    static PrefightUI* open(const std::string& stageName, GuideHelper* guide);
    // The next stage gets a new one.
    static void destroy();

    using ModuleUI::init;
    bool init(const std::string& stageName);
    void enableUItouch(bool isEnabled) override;
    void registerNeedToGuideNode() override;

    // On: the tutorial lends the player a character for this stage.
    void setIsChangeRoleIdUI(bool isChanging);
    StageInfoUI* getStageWindow() const { return m_stageWindow; }

private:
    // Holds a reference; no static destructor may run it down after the engine has gone.
    static inline PrefightUI* m_self = nullptr;

    StageInfoUI* m_stageWindow = nullptr;
};

}  // namespace Orvanta
