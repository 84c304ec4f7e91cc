#pragma once

#include <functional>
#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct ForenoticeData;

// An announcement with a text, rewards and a button that leads to what it announces.
class ForenoticeCustomUI : public ModuleUI {
public:
    static ForenoticeCustomUI* create() { return createObject<ForenoticeCustomUI>(); }
    bool init() override;
    void refresh(const ForenoticeData& notice);
    void refreshRewards(const std::string& rewards);

    // Each after the window has closed.
    std::function<void()> m_continueCallback;
    std::function<void()> m_navCallback;
};

}  // namespace Orvanta
