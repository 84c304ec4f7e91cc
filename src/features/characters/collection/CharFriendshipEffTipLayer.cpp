/*
 * Announces completed friendship sets one after another. persentUnshowActivedSet fetches the next
 * id, builds a window for it and sets itself as the closed callback, so closing one window opens
 * the next. The chain ends when no id, no set or no window is had, and only then is the battle
 * point change shown. A tap closes the window once its first second is over.
 */
#include "features/characters/collection/CharFriendshipEffTipLayer.h"

#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "engine/text/Label.h"
#include "features/characters/collection/FriendshipRows.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/characters/growth/CustomEntInfoData.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordNotices.h"

namespace Orvanta {
namespace {

constexpr float kMemberDistance = 140;
constexpr float kAboveDrama = 2001;

}  // namespace

bool CharFriendshipEffTipLayer::persentUnshowActivedSet() {
    CharFriendshipMgr& friendships = *CharFriendshipMgr::getInstance();
    const std::string id = friendships.fetchUnshowActivedPolicySets();
    const PolicySetInfo* set = id.empty() ? nullptr : friendships.getFriendshipInfoById(id);
    CharFriendshipEffTipLayer* tip = set ? create(*set) : nullptr;
    if (!tip) {
        showVisibleBattlePointChangeEffect(true);
        return false;
    }
    tip->m_closedCallback = persentUnshowActivedSet;
    // While a drama plays, the window needs the higher order to stand above it.
    showWindow(tip, DramaManager::getGlobalDramaManager()->isDramaPlaying() ? kAboveDrama : 1000);
    return true;
}

bool CharFriendshipEffTipLayer::initBySetInfo(const PolicySetInfo& set) {
    Label* title = nullptr;
    OrvantaRichLabel* description = nullptr;
    OrvantaRichLabel* bonus = nullptr;
    Label* memberNames = nullptr;
    if (!initWithLayout("UI/FuncMenuLayerRes/PolicyUI/FriendshipEffectLayer.csb",
                        {bindIn("effectTitleNode", title, {.fontSize = 30, .color = {255, 180, 0}}),
                         bindIn("effectDescNode", description, {.fontSize = 27, .maxWidth = 600}),
                         bindOptional("buff-richlabel", bonus), bindOptional("member-label", memberNames)}))
        return false;
    audio_utils::playUISound("policySpecial");
    title->setString(localized(set.Title));
    description->setString(localized(set.Desc));
    // The layout may lack the bonus and member labels; the member boxes are built only where the
    // member label exists.
    if (bonus) bonus->setString(localized(set.BuffDesc));
    if (memberNames) {
        memberNames->setString("");
        showMembers(set.policyEntIds);
    }
    scheduleOnce([this](float) { m_mayClose = true; }, 1, "mayClose");
    swallowAllTouchEvent([this] { onTouched(); });
    return true;
}

void CharFriendshipEffTipLayer::showMembers(const std::vector<std::string>& ids) {
    Node* row = ChildBinder(m_rootNode).g<Node*>("head-icon-base-node");
    row->setScale(0.8f);
    // Centres the row on its node: three members stand at -140, 0 and 140, two at -70 and 70. The
    // size is cast before the subtraction, since an unsigned 0 - 1 would wrap.
    float x = -kMemberDistance * (static_cast<float>(ids.size()) - 1) / 2;
    for (const std::string& id : ids) {
        if (CustomEntInfoData member(id); member.detect()) {
            ItemBoxWithText* box = createMemberBox(member);
            box->setSwallowTouches(true);
            box->setPositionX(x);
            row->addChild(box);
        }
        // Moves on even for a member that was not detected, so the others keep their places and a
        // gap remains.
        x += kMemberDistance;
    }
}

void CharFriendshipEffTipLayer::onTouched() {
    // The exchange clears the flag as it reads it, so a second tap during closing does nothing.
    if (!std::exchange(m_mayClose, false)) return;
    // Closing may drop the last other reference, and m_closedCallback is still read afterwards.
    const RefPtr<CharFriendshipEffTipLayer> held(this);
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    const bool isInDrama = dramas.isDramaPlaying();
    closeWindow();
    if (isInDrama) dramas.onUserEvent("policySetEffTipClose");
    // Comes last, so that this window is closed before the next one opens.
    if (m_closedCallback) m_closedCallback();
}

}  // namespace Orvanta
