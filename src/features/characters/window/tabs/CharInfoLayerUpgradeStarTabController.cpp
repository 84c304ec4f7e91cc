/*
 * Shows the fragments for the next star, and on a tap either requests that star or opens a window
 * on where to get them. The list, the button and the tap all take the amount from
 * fragmentsForStar(), so they agree on the price and on when the last star is reached.
 */
#include "features/characters/window/tabs/CharInfoLayerUpgradeStarTabController.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "features/characters/WhereToGet.h"
#include "features/characters/collection/FragmentSteps.h"
#include "features/characters/lists/ItemListNode.h"
#include "features/characters/window/CharInfoLayer.h"
#include "features/items/ItemReverseLinkUI.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"

namespace Orvanta {
namespace {

// Below 1 when there is no further star.
int fragmentsForStar(const CharacterData& character) {
    // The config isn't asked beyond the last star; the 0 makes the button read "Max" and stops a
    // tap.
    if (character.m_saveStarLevel >= kMaxStarLevel) return 0;
    return ConfigDataManager::getInstance()->getEntUpgradeStarLevelFragmentCountByLevel(
        character.m_saveStarLevel);
}

}  // namespace

// The window may have another guide at each opening.
void CharInfoLayerUpgradeStarTabController::onSwitchShow() {
    refresh();
    // The guide is optional, and the button is registered only when the window has one.
    if (GuideHelper* guide = m_owner.m_parentGuideHelper)
        guide->registerNodeToGuideMap(m_button, "guide_advanceConfirm", "advanceConfirm");
}

void CharInfoLayerUpgradeStarTabController::refreshList(const CharacterData& character) {
    m_items->refreshRecipe({"$star_" + character.m_infoId,
                            {{getFragmentIdOf(character.m_infoId), fragmentsForStar(character)}}});
}

void CharInfoLayerUpgradeStarTabController::refreshBtn(const CharacterData& character) {
    // Owned fragments don't matter here: with 10 of 30 the button stays available, so that a tap
    // can show where to get more.
    const bool hasNext = fragmentsForStar(character) >= 1;
    m_button->setBtnLabelString(localized(hasNext ? "UpgradeStar" : "Max"));
    m_button->setAvailable(hasNext);
}

void CharInfoLayerUpgradeStarTabController::onButtonTapped() {
    if (const CharacterData* character = m_owner.getCurChar()) onUpgradeStarBtnClicked(*character);
    // The step of tapping the button ends whatever came of the tap; a star that is granted
    // finishes another one later.
    m_owner.finishGuideStep();
}

void CharInfoLayerUpgradeStarTabController::onUpgradeStarBtnClicked(const CharacterData& character) {
    const WantedItem fragments{getFragmentIdOf(character.m_infoId), fragmentsForStar(character)};
    if (fragments.count < 1) return;
    // With 30 wanted, 29 open the window on sources and 30 send the request.
    if (GameRecord::getInstance()->getItemInfoItemCount(fragments.itemId) < fragments.count) {
        showWindow(
            createWhereToGet(fragments, m_owner.m_parentGuideHelper, leaveAndReturnTo(CharInfoLayer::kName)));
        return;
    }
    // The callback holds the window and a copy of the id, as the reference to the character may be
    // gone by the time of the answer.
    requestStarUp({ItemType::PlayRole, character.m_saveInstanceId, character.m_infoId}, m_owner,
                  [window = RefPtr(&m_owner), id = character.m_infoId](bool isOk) {
                      if (!isOk) return;
                      window->finishGuideStep();
                      window->refreshStarInfo(id);
                  });
}

}  // namespace Orvanta
