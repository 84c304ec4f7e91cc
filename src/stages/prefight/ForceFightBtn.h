#pragma once

#include "core/layout/OVUIProtocol.h"

namespace engine {
class Button;
}

namespace Orvanta {

// The ways to more power.
enum class FFBtnType : int { SkillUp, DhammaUp, Stone, ReinforceEquip, Talent, Pet, BuyChar, RoleLevelUp };

// A shortcut of the raise-power window: a picture and a name.
class ForceFightBtn : public Node, public OVUIProtocol {
public:
    static ForceFightBtn* create() { return createObject<ForceFightBtn>(); }
    void initAfterCSBLoaded() override;

    void setFFBtnBtpe(FFBtnType type);
    void setEnabled(bool isEnabled);
    Button* getButton() const { return m_button; }

private:
    Button* m_button = nullptr;
};

}  // namespace Orvanta
