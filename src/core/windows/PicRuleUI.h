#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

// A page of rules that is one picture. Any tap closes it.
class PicRuleUI : public ModuleUI {
public:
    static PicRuleUI* create() { return createObject<PicRuleUI>(); }
    bool init() override;

    void changeRulePic(const std::string& file);

private:
    Sprite* m_rulePic = nullptr;
};

void showRulePicture(const std::string& file);

}  // namespace Orvanta
