/*
 * Covers the battle with named dark masks and raises the fighters above them when they should stay
 * lit. Masks are children of the frame and are found again by name, so no pointers to them are
 * stored. A flag remembers whether the fighters belong above the dark, and placeFighters turns it
 * into draw orders. That step is put off while the world is paused for a burst, after which
 * placeFighters has to be called.
 */
#include "battle/world/scene/BattleDarkness.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "core/base/CallLater.h"
#include "core/windows/DarkMaskLayer.h"

namespace Orvanta {

namespace {

constexpr const char* kDarkScreen = "darkScreen";
constexpr const char* kDarkUnderFighters = "darkUnderFighters";
constexpr float kAtOnce = -1;
constexpr float kUnderFightersZ = 580;
// Lit fighters at 610 stand above the timed mask at 580.
constexpr float kLitFighterZ = 610;

}  // namespace

void BattleDarkness::showScreenDark(bool dark, float duration) {
    if (!dark) {
        // Lifting the dark does nothing when no mask is up.
        if (auto* mask = m_frame.getChild<DarkMaskLayer>(kDarkScreen)) mask->removeWithAction(duration);
    } else if (duration == kAtOnce) {
        addMask(kDarkScreen, kCoverZ).setLayerOpacity(255);
    } else {
        // The mask fades from clear to fully black over the duration; the branch for -1 sets 255
        // without a fade.
        addMask(kDarkScreen, kCoverZ).setLayerOpacityWithAction(duration, 0, 255);
    }
}

void BattleDarkness::setGlobalZOrder(float order) {
    if (Node* mask = m_frame.getChildByName(kDarkScreen)) mask->setAllGlobalZOrder(order);
}

void BattleDarkness::showScreenDarkMaskWithTime(float opacity, float duration) {
    DarkMaskLayer& mask = addMask("", kCoverZ);
    // The fade in takes 0.2 seconds and counts toward the duration, because the removal timer
    // starts at the same moment.
    mask.setLayerOpacityWithAction(0.2f, 0, static_cast<int>(opacity));
    runAfter(mask, duration, [&mask] { mask.removeFromParent(); });
}

void BattleDarkness::showScreenDarkUnderEntity(bool dark) {
    // At the fighters' own order it must come before the world among the frame's children.
    if (dark)
        addMask(kDarkScreen, kLitFighterZ).setLocalZOrder(-1);
    else
        m_frame.removeChildByName(kDarkScreen);
    setFightersAboveDark(dark);
}

void BattleDarkness::showScreenDarkUnderEntityWithTime(float opacity, float duration) {
    DarkMaskLayer& mask = addMask(kDarkUnderFighters, kUnderFightersZ);
    mask.setLayerOpacity(static_cast<int>(opacity));
    setFightersAboveDark(true);
    runAfter(mask, duration, [this, &mask] {
        mask.removeFromParent();
        // Timed darknesses may overlap. If one lasts 2 seconds and another of 3 seconds starts 1
        // second later, the first finds the second still up and leaves the fighters raised. The
        // second, ending at 4 seconds, lowers them.
        if (!m_frame.getChildByName(kDarkUnderFighters)) setFightersAboveDark(false);
    });
}

DarkMaskLayer& BattleDarkness::addMask(const char* name, float globalZOrder) {
    DarkMaskLayer* mask = DarkMaskLayer::create();
    mask->setName(name);
    addAt(m_frame, mask, {}, globalZOrder);
    return *mask;
}

void BattleDarkness::setFightersAboveDark(bool areAbove) {
    // The flag is stored even when placing is put off, so a later placeFighters call uses the
    // latest wish.
    m_isDarkUnderEntity = areAbove;
    const GameWorld* world = m_frame.getWorld();
    // A burst has a darkness of its own, and places them when it ends.
    if (!world || !world->getIsPauseExceptTime()) placeFighters();
}

void BattleDarkness::placeFighters() {
    const bool areAbove = m_isDarkUnderEntity;
    // The usual orders differ: the player goes back to kEntityZOrder, enemies to 0.
    if (EntityObject* player = m_frame.getPlayer())
        player->setAllGlobalZOrder(areAbove ? kLitFighterZ : kEntityZOrder);
    if (const GameWorld* world = m_frame.getWorld())
        world->forEachEnemy(
            [areAbove](EntityObject& enemy) { enemy.setAllGlobalZOrder(areAbove ? kLitFighterZ : 0); });
}

}  // namespace Orvanta
