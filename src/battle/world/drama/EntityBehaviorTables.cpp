#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaCall.h"
#include "battle/world/drama/WorldDramaCommand.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"

namespace Orvanta {

namespace {

using Call = const DramaCall&;

template <void (EntityObject::*show)(const std::string&, const Vec2&, const Vec2&)>
void showBubble(Call c) {
    if (c.has(4)) (c.entity->*show)(c.text(0), c.point(1), c.point(3));
}

void sayLine(Call c, bool movesMouth) {
    c.command.startTalk(c.entity->getName(), c.text(0));
    c.entity->getMainRender()->enableMouseTalkAnim(movesMouth);
    c.frame->dramaTalk(c.entity->getName(), c.text(0));
}

void interactionTalk(Call c) {
    if (EntArmature* rider = c.entity->getRiderRender()) rider->enableMouseTalkAnim(c.yesOrAbsent(12));
    sayLine(c, c.yesOrAbsent(12));
}

void interactionTalkWithSound(Call c) {
    if (!c.text(10).empty()) c.entity->playAnimation(c.text(10), c.integer(11) != 0);
    sayLine(c, c.yesOrAbsent(14));
    if (c.yes(13)) c.command.stopWhenVoiceEnds();
    c.command.playVoice(c.text(12));
}

void place(Call c, float x) {
    if (c.world->getIsRing()) GameWorld::modifyPos(c.world->getRingMin(), c.world->getRingMax(), x);
    c.entity->tryStandByBehavior(EntityIdleType::Fight);
    c.entity->setPosition(x, c.world->getLandHeight(x));
}

void moveBy(Call c, float distance) {
    // A walk beyond the road ends before its wall.
    if (c.command.getDramaData().isSkipped)
        return place(c, XLimits::ofWorld(*c.world, 1).clamp(c.entity->getPositionX() + distance));
    const LogicDir dir = distance > 0 ? LogicDir::Right : LogicDir::Left;
    c.entity->tryMoveWithDistanceBehavior(std::abs(distance), static_cast<EntityMoveType>(c.integer(1)), dir,
                                          dir);
}

void moveTo(Call c) {
    const float x = c.entity->getPositionX();
    moveBy(c, c.world->nearestTo(x, c.number(0)) - x);
}

void castSkill(Call c) {
    c.entity->tryAttackBehavior(c.text(0), c.text(1).empty() ? nullptr : c.world->getEntityByName(c.text(1)));
}

void resetAllSkillCD(Call c) {
    c.entity->resetAllSkillCDTime();
    if (c.controls) c.controls->updateLogic(0);
}

void setTalkNodeDxDy(Call c) {
    c.entity->setTalkNodeDx(c.number(0));
    c.entity->setTalkNodeDy(c.number(1));
}

DramaBehaviorTable talkTable() {
    return {DramaBehaviorTable::Need::Entity,
            {
                {"talkWithImage", showBubble<&EntityObject::talkWithImage>},
                {"thinkWithImage", showBubble<&EntityObject::thinkWithImage>},
                {"thinkWithAnim", showBubble<&EntityObject::thinkWithAnim>},
                {"endTalkWithImage", [](Call c) { c.entity->endTalkWithImage(); }},
                {"endThinkWithImage", [](Call c) { c.entity->endThinkWithImage(); }},
                {"endThinkWithAnim", [](Call c) { c.entity->endThinkWithAnim(); }},
                {"talk", [](Call c) { c.entity->talk(c.text(0)); }},
                {"interactionTalk", interactionTalk},
                {"interactionTalkWithSound", interactionTalkWithSound},
                {"setTalkNodeDxDy", setTalkNodeDxDy},
                {"setExpressionIcon", [](Call) {}},
                {"changeEmotion", [](Call c) { c.entity->changeEmotion(c.text(0), c.text(1), c.text(2)); }},
                {"restoreEmotion",
                 [](Call c) { c.entity->restoreEmotion(c.integer(0), c.integer(1), c.integer(2)); }},
            }};
}

DramaBehaviorTable movementTable() {
    return {
        DramaBehaviorTable::Need::Entity,
        {
            {"moveTo", moveTo},
            {"moveBy",
             [](Call c) {
                 const bool isSkipped = c.command.getDramaData().isSkipped;
                 moveBy(c, c.number(0) + (isSkipped ? c.entity->motion().getWayLeft() : 0));
             }},
            {"dash",
             [](Call c) {
                 c.entity->tryDashBehavior(c.number(0), {c.number(1), 0});
             }},
            {"setPosition", [](Call c) { place(c, c.number(0)); }},
            {"setFaceDir", [](Call c) { c.entity->setFaceDir(static_cast<LogicDir>(c.integer(0))); }},
            {"setMoveSpd", [](Call c) { c.entity->setMoveSpd(c.number(0)); }},
            {"standBy", [](Call c) { c.entity->tryStandByBehavior(EntityIdleType::Fight); }},
            {"setFightIdleMode",
             [](Call c) {
                 c.entity->runIdleAction(c.yes(0) ? EntityIdleType::Fight : EntityIdleType::Normal, true);
             }},
            {"playAnim", [](Call c) { c.entity->playAnimation(c.text(0), c.integer(1) != 0); }},
            {"playAnimInStartLoopMode",
             [](Call c) { c.entity->playAnimInStartLoopMode(c.text(0), c.text(1)); }},
            {"setEnterParamEndPosX", [](Call c) { c.entity->getEnterWorldParam().endPosX = c.number(0); }},
            {"setEnterParamActivateTime",
             [](Call c) { c.entity->getEnterWorldParam().activateTime = c.number(0); }},
            {"setActivate", [](Call c) { c.entity->setIsActivateEvent(true); }},
            {"disappear",
             [](Call c) {
                 c.entity->disappearFromWorld(static_cast<EntityDisappearType>(c.integer(0)), 0.3f);
             }},
        }};
}

DramaBehaviorTable fightTable() {
    return {DramaBehaviorTable::Need::Entity,
            {
                {"castSkill", castSkill},
                {"showDamage",
                 [](Call c) {
                     if (c.has(0)) c.entity->hurtByDamange(c.number(0), false);
                 }},
                {"die", [](Call c) { c.entity->onDie(); }},
                {"setBoss", [](Call c) { c.entity->setIsBoss(true); }},
                {"dropItem", [](Call c) { c.entity->dropItem(c.text(0), DropItemEffect::StoryBox, false); }},
                {"setMinLimitHp", [](Call c) { c.entity->setEnableMinLimitHp(c.number(0)); }},
                {"disableMinLimitHp", [](Call c) { c.entity->disableMinLimitHp(); }},
                {"resetAllSkillCD", resetAllSkillCD},
            }};
}

}  // namespace

const DramaBehaviorTables& entityBehaviors() {
    static const DramaBehaviorTables tables{talkTable(), movementTable(), fightTable()};
    return tables;
}

}  // namespace Orvanta
