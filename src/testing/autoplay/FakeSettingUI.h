#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}

namespace Orvanta {

// Where a tester chooses what the driver's tape holds, and starts it.
class FakeSettingUI : public ModuleUI {
public:
    static FakeSettingUI* create() { return createObject<FakeSettingUI>(); }
    bool init() override;

private:
    void start(const std::string& resumeName);
    void close();

    TextField* m_normalStartField = nullptr;
    TextField* m_hardStartField = nullptr;
};

}  // namespace Orvanta
