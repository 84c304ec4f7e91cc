#pragma once

#include "battle/actors/hits/Blow.h"
#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

// A blow has broken the fighter: it staggers, slides away, or is thrown up.
class BeBreakState final : public EntityObjectState {
public:
    BeBreakState(EntityObject& entity, const Blow& blow, HitEffectType type);

    void OnEnter() override;
    void OnExecute(float dt) override;

private:
    // The movements of a slide backwards, or of one forwards.
    struct SlideActs {
        std::string start;
        std::string loop;
        std::string end;
    };

    void OnExit() override;
    void _doBreakLogic();
    void recover();
    void knockBack();
    void slide(float distance);
    void endSlide();
    void _doAirBreakLogic();

    Blow m_blow;
    HitEffectType m_hitEffectType;
    bool m_isStaggering = false;
    float m_staggerTime = 0;
    bool m_isSliding = false;
    SlideActs m_slideActs;
};

}  // namespace Orvanta
