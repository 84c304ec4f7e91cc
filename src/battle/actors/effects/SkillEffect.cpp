#include "battle/actors/effects/SkillEffect.h"

#include "battle/actors/effects/EffectKinds.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/hints/FZHint.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

constexpr float kLineSeconds = 0.2f;

TipsContainer* battleTips() {
    return GameFrame::s_pCurFrame ? GameFrame::s_pCurFrame->getTipsContainer() : nullptr;
}

}  // namespace

SkillEffect* SkillEffect::createSkillEffectById(int id) {
    const SkillEffectInfo* info = findRecord(ConfigDataManager::getInstance()->m_skillEffectInfoMap, id);
    if (!info) return nullptr;
    const EffectKind* buff = findRecord(buffKinds(), info->className);
    const EffectKind* kind = buff ? buff : findRecord(debuffKinds(), info->className);
    const EffectProperty* existTime = findRecord(info->params, "existTime");
    if (!kind || !existTime) return nullptr;

    SkillEffect* effect = autoreleased(kind->create());
    effect->m_info = info;
    effect->m_isBuff = buff != nullptr;
    effect->setExistTime(existTime->value);
    effect->setGroup(info->group);
    EffectLook& look = effect->visuals().look = kind->look;
    look.offset = {info->effDx, info->effDy};
    look.bodyParticle = info->bodypr;
    if (!info->bodyar.empty()) look.bodyArmature = info->bodyar;
    return effect;
}

SkillEffect::SkillEffect() : m_visuals(std::make_unique<EffectVisuals>()) {}

SkillEffect::~SkillEffect() = default;

SkillEffect* SkillEffect::createTwin() {
    SkillEffect* twin = createSkillEffectById(m_info->id);
    twin->m_original = this;
    twin->m_isFromFZ = m_isFromFZ;
    twin->m_isFromItem = m_isFromItem;
    twin->setExistTime(m_existTime);
    return twin;
}

void SkillEffect::onAttach(EntityObject* entity) {
    if (isResistedBy(*entity)) return;
    m_entity = entity;
    _onAttach(*entity);
    addVisualEffect();
    if (!entity->getIsPlayer()) return;
    if (m_isFromFZ)
        setExistTime(-1);
    else if (m_isFromItem)
        showBadge();
}

void SkillEffect::showBadge() {
    m_fzHint = FZHint::createByParam(m_isBuff, m_info->desc, m_existTime, FZHint::itemIcon);
    if (m_fzHint && battleTips() && (m_existTime > 1 || m_existTime < 0))
        battleTips()->addTipsNode(m_fzHint, m_fzHint->getContentSize().height, true);
}

void SkillEffect::onDetach(EntityObject* entity) {
    if (entity != m_entity) return;
    _onDetach(*entity);
    removeVisualEffect();
    if (m_fzHint && battleTips()) battleTips()->removeTipsNode(m_fzHint);
    m_entity = nullptr;
}

void SkillEffect::update(float dt, EntityObject* entity) {
    const GameWorld* world = GameFrame::currentWorld();
    const bool isInBurst = world && world->isInBurstMode();
    m_visuals->setVisible(!isInBurst);
    if (isInBurst || m_isPaused || m_isEnd) return;
    if (!m_isInfinite) {
        m_existTime -= dt;
        m_isEnd = m_existTime < 0;
        if (m_isEnd) return;
    }
    _update(dt, *entity);
    updateLine(dt);
    if (m_entity) m_visuals->follow(*m_entity);
}

void SkillEffect::updateLine(float dt) {
    if (!m_isLineTimerOn) return;
    m_lineTime += dt;
    if (m_lineTime <= kLineSeconds) return;
    m_isLineTimerOn = false;
    _addVisualEffect();
}

void SkillEffect::addVisualEffect() {
    if (!m_entity || m_isVisualShown) return;
    m_isVisualShown = true;
    if (m_isFromFZ || m_info->linepr.empty()) return _addVisualEffect();
    m_visuals->showLine(*m_entity, m_info->linepr);
    m_isLineTimerOn = true;
    m_lineTime = 0;
}

void SkillEffect::removeVisualEffect() {
    if (!m_entity || !m_isVisualShown) return;
    _removeVisualEffect();
    m_visuals->removeLine();
    m_isLineTimerOn = false;
    m_isVisualShown = false;
}

void SkillEffect::_addVisualEffect() {
    m_visuals->showLook(*m_entity);
}

void SkillEffect::_removeVisualEffect() {
    m_visuals->remove();
}

void SkillEffect::setExistTime(float seconds) {
    m_existTime = seconds;
    if (seconds < -0.5f) m_isInfinite = true;
}

const std::string& SkillEffect::getTypeName() const {
    return m_info->className;
}

std::string SkillEffect::getDesc() const {
    return localized(m_info->desc);
}

const EffectProperty* SkillEffect::findParam(const char* name) const {
    return findRecord(m_info->params, name);
}

}  // namespace Orvanta
