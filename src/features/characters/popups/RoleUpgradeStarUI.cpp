/*
 * Plays the result window for a raised star level in fixed stages. The three id-based entry points
 * wrap the instance id in an EntBagData and meet in playWith, which fills the head and the star
 * row from the bag entry before it starts the timers. The success armature runs first, the head
 * and stars follow after half a second, and at two seconds the head takes its new star count as
 * the power change is revealed. The newest star is drawn by an armature until that ends, and then
 * fades over to a plain sprite.
 */
#include "features/characters/popups/RoleUpgradeStarUI.h"

#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

const FollowsRecord<RoleUpgradeStarUI> kStays([](RoleUpgradeStarUI&) {});

constexpr Size kStarSize{40, 40};
constexpr float kStarStep = 48;
constexpr float kSwapTime = 0.3f;
constexpr float kPowerTime = 2;

}  // namespace

bool RoleUpgradeStarUI::init() {
    return initWithResultLayout("UI/FragmentUI/UpgradeStartUI.csb",
                                {bind("successArm", m_successArm), bind("head-ib", m_head),
                                 bind("stars-node", m_stars), bind("stars-node/starArm", m_starArm)});
}

void RoleUpgradeStarUI::playWithCharDataId(int instanceId, int powerBefore, int powerAfter) {
    playWith({.m_type = ItemType::PlayRole, .m_instanceId = instanceId}, powerBefore, powerAfter);
}

void RoleUpgradeStarUI::playWithAidDataId(int instanceId, int powerBefore, int powerAfter) {
    playWith({.m_type = ItemType::AidRole, .m_instanceId = instanceId}, powerBefore, powerAfter);
}

void RoleUpgradeStarUI::playWithPolicyDataId(int instanceId, int powerBefore, int powerAfter) {
    playWith({.m_type = ItemType::PolicyRole, .m_instanceId = instanceId}, powerBefore, powerAfter);
}

void RoleUpgradeStarUI::playWith(const EntBagData& entry, int powerBefore, int powerAfter) {
    const EntBagIconViewData view = entry.getIconViewData();
    if (!view.m_owned) return;
    view.updateToIcon(m_head);
    // The head starts one star lower and gets the full number at kPowerTime: for star level 4 it
    // shows 3 at first.
    m_head->setStarNum(clampedDifference(view.m_starLevel, 1));
    showStars(view.m_starLevel);
    m_successArm->getAnimation()->play("Shengxing");
    _startFadeActions(view.m_starLevel);
    revealPowerAt(kPowerTime, powerBefore, powerAfter);
}

// The new one comes as an armature, which then gives way to its picture.
void RoleUpgradeStarUI::showStars(int count) {
    for (int i = 0; i < std::min(count, kMaxStarLevel); ++i) {
        Sprite* star = Sprite::create("UI/StageSuccessUI/Win_Star.png");
        if (!star) return;
        scaleToFit(star, star->getContentSize(), kStarSize);
        // Steps of 48, starting half a star width to the left for each star: three stars stand at
        // x -60, -12 and 36.
        star->setPositionX(-kStarSize.width / 2 * static_cast<float>(count) +
                           kStarStep * static_cast<float>(i));
        m_stars->addChild(star);
        m_newestStar = star;
    }
    if (!m_newestStar) return;
    // Kept in place but transparent, since the armature takes over its position and the later
    // fade-in starts from here.
    m_newestStar->setOpacity(0);
    m_starArm->setPosition(m_newestStar->getPosition());
    m_starArm->setScale(0.72f);
}

void RoleUpgradeStarUI::showPictureOfNewest() {
    if (!m_newestStar) return;
    m_newestStar->runAction(actions::fadeIn(kSwapTime));
    m_starArm->runAction(actions::fadeOut(kSwapTime));
}

void RoleUpgradeStarUI::_startFadeActions(int starCount) {
    hideAllBut(*m_successArm);
    runAfter(*this, 0.5f, [this] {
        reveal(*m_head);
        reveal(*m_stars);
        playToEnd(*m_starArm, "Xingxing", [this] { showPictureOfNewest(); });
    });
    runAfter(*this, kPowerTime, [this, starCount] { m_head->setStarNum(starCount); });
}

}  // namespace Orvanta
