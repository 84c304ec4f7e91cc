#include "battle/actors/field/FZObject.h"

#include "battle/actors/effects/SkillEffect.h"
#include "battle/ui/hints/FZHint.h"
#include "battle/world/files/FZParam.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/AudioManager.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/TextureCache.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

constexpr int kHitsToBreak = 3;
constexpr char kBreakAct[] = "breakhit";
// Below -100 scenery keeps the anchor of its armature.
constexpr float kOwnAnchor = -101;
constexpr float kSmokeZOrder = 350;

}  // namespace

FZObject::FZObject() = default;

FZObject::~FZObject() = default;

bool FZObject::initByFZParam(const FZParam* param) {
    EnvParam scenery = *param;
    scenery.anchorY = kOwnAnchor;
    m_fzHint = FZHint::createByParam(param->type == "buff", param->desc, -1, FZHint::signIcon);
    m_buffId = param->buffId;
    m_skillEffect = SkillEffect::createSkillEffectById(m_buffId);
    if (m_skillEffect) m_skillEffect->setIsFromFZ(true);
    return init(&scenery);
}

void FZObject::onBeHit(SkillObject* skill, HitEffectType, const Vec2&, const Vec2& hitDir) {
    if (getIsDie()) return;
    if (++m_hitCount == kHitsToBreak) onDie(0);
    AudioManager::getInstance()->playSoundEffectOnce("Murderous_hit", false, getPositionX());
    showStrike(*skill, hitDir, getContentSize().height / 3, getFlashZOrder());
}

float FZObject::getFlashZOrder() const {
    if (const auto* world = dynamic_cast<const GameWorld*>(m_gameWorld); world && world->isInBurstMode())
        return 610;
    return GameFrame::s_pCurFrame && GameFrame::s_pCurFrame->getIsDarkUnderEntity() ? 608 : 390;
}

void FZObject::onDie(float) {
    if (StageGlobalInfoManager* session = findStageSession()) ++session->m_signsDestroyed;
    m_isDying = true;
    Armature* sign = getArmature();
    if (!sign) return setIsDie(true);

    const auto finish = [this, sign, smoke = RefPtr(showDebris())] {
        sign->setVisible(false);
        smoke->setVisible(false);
        setIsDie(true);
    };
    setIsAnimPaused(true);
    sign->getAnimation()->stop();
    if (sign->getAnimation()->hasMovement(kBreakAct)) {
        playToEnd(*sign, kBreakAct, finish);
    } else {
        sign->runAction(actions::sequence({actions::fadeOut(0.3f), actions::call(finish)}));
    }
}

Node* FZObject::showDebris() {
    const float y = getArmature()->getContentSize().height * 0.2f;
    if (Armature* splinters = createBattleArmature("Object/fz/Signbroken.csb", "Signbroken")) {
        splinters->getAnimation()->playWithIndex(0);
        splinters->setPositionY(y);
        addChild(splinters);
    }
    ParticleSystem* smoke = ParticleSystem::create("Object/fz/smoke.plist");
    smoke->setTexture(TextureCache::instance().addImage("Object/fz/eff_clound_Signbroken.png"));
    smoke->setRemoveWhenFinished(true);
    smoke->setPositionY(y);
    addChild(smoke);
    smoke->setAllGlobalZOrder(kSmokeZOrder);
    return smoke;
}

}  // namespace Orvanta
