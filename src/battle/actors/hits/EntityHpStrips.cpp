#include "battle/actors/hits/EntityHpStrips.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/hits/EntityHealth.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/scene/GameFrame.h"
#include "core/widgets/HpStrip.h"

namespace Orvanta {
namespace {

float stripHeightOf(const EntityObject& entity) {
    return entity.getFlyHeight() + 1.1f * entity.getCollisionHeight();
}

}  // namespace

void EntityHpStrips::setHasOwn(bool hasStrip) {
    if (std::exchange(m_hasHpStrip, hasStrip) == hasStrip) return;
    if (hasStrip && !m_hpStripNode) createOwn();
    if (!m_hpStripNode) return;
    m_hpStripNode->setVisible(hasStrip);
    m_hpStripNode->setHp(m_entity.health().getWholeHp(), m_entity.health().getFullHp());
}

void EntityHpStrips::createOwn() {
    m_hpStripNode = HpStrip::createNormal("UI/FightUI/Baohu1.png", "", "UI/FightUI/Baohu2.png");
    if (!m_hpStripNode) return;
    m_hpStripNode->setName("hpStrip");
    m_hpStripNode->setPositionY(stripHeightOf(m_entity));
    if (const float width = m_hpStripNode->getConSize().width; width > 0)
        m_hpStripNode->setScaleX(m_entity.getCollisionWidth() / width);
    m_entity.addChild(m_hpStripNode);
    m_hpStripNode->setAllGlobalZOrder(999);
}

void EntityHpStrips::update() {
    if (m_hasHpStrip && m_hpStripNode)
        m_hpStripNode->setPosition(m_entity.getMainRender()->getMainBonePosition().x,
                                   stripHeightOf(m_entity));
}

void EntityHpStrips::face(LogicDir dir) {
    if (m_hpStripNode) m_hpStripNode->setFlipx(dir == LogicDir::Right);
}

void EntityHpStrips::fadeOut(float seconds) {
    if (m_hpStripNode) m_hpStripNode->fadeOut(seconds);
}

HpStrip* EntityHpStrips::bossStrip() const {
    return m_entity.getIsBoss() && GameFrame::s_pCurFrame ? GameFrame::s_pCurFrame->getBossHpStrip()
                                                          : nullptr;
}

int EntityHpStrips::barOf(int hp) const {
    return m_entity.getPerHpOne() >= 1 ? static_cast<int>(static_cast<float>(hp) / m_entity.getPerHpOne())
                                       : 0;
}

void EntityHpStrips::name(HpStrip& strip) const {
    strip.setHeadIconAndName(m_entity.getHeadIconFile(), m_entity.getTitle());
    strip.setEntInfoId(m_entity.getEntId());
}

void EntityHpStrips::showBossStrip() {
    HpStrip* strip = bossStrip();
    if (!strip) return;
    const OperateLayer* controls = GameFrame::currentControls();
    strip->setVisible(!controls || controls->getIsShowHpStrip());
    strip->setGlobalZOrder(1000);
    name(*strip);
    strip->setIsDead(false);
    strip->setCurrentIdx(barOf(m_entity.getMaxHp()));
    strip->setHp(m_entity.health().getWholeHp(), m_entity.getMaxHp());
}

void EntityHpStrips::takeBossStrip(int hp) {
    HpStrip* strip = bossStrip();
    if (!strip) return;
    // By another of the same kind.
    const bool isDrained = strip->getCurrentIdx() < 0;
    if (isDrained || strip->getEntInfoId() != m_entity.getEntId()) strip->setCurrentIdx(barOf(hp));
}

void EntityHpStrips::show(int hp, int maxHp, bool isIncrease) {
    if (m_hpStripNode) m_hpStripNode->setHp(hp, maxHp);
    if (HpStrip* strip = bossStrip()) showOnBossStrip(*strip, hp, isIncrease);
}

void EntityHpStrips::showOnBossStrip(HpStrip& strip, int hp, bool isIncrease) {
    constexpr float kDrainSeconds = 0.1f;
    const EntityHealth& health = m_entity.health();
    strip.setIsDead(hp < 0);
    const int target = strip.isHpTextShown() ? 0 : barOf(std::max(hp, 0));
    int bar = strip.getCurrentIdx();
    if (isIncrease) {
        for (; bar < target; ++bar) strip.addHpIdx();
        strip.setHp(health.getWholeHp(), health.getFullHp());
    } else {
        for (; bar > target; --bar) strip.setHp(0, 0, kDrainSeconds, bar);
        strip.setHp(health.getWholeHp(), health.getFullHp(), kDrainSeconds, target);
    }
    if (strip.getEntInfoId() != m_entity.getEntId()) name(strip);
}

}  // namespace Orvanta
