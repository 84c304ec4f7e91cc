/*
 * Fills one of the fragment places of the limited gacha: box, glow and count label. The
 * constructor finds the nodes by index, setFragment stores an id, and refreshHead then looks it up
 * and draws it, so a new id shows after the next refresh. Texts come from what the fragment
 * completes, where the tables know it.
 */
#include "features/shop/gacha/FeaturedFragment.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "features/shop/GoodsBoxes.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

struct Whole {
    std::string title;
    std::string description;
    bool isOwned;
};

// Tries aid, character and policy entity in this order and takes the first that the fragment
// relates to. The result is empty when it relates to none of them.
std::optional<Whole> findWhole(const FragmentDataInfo& fragment) {
    const GameRecord& record = *GameRecord::getInstance();
    if (const AidEntInfo* aid = fragment.getRelateAidEntInfo())
        return Whole{aid->visual.Title, aid->visual.Desc, record.isRepeatAidRole(aid->Id)};
    if (const CharacterEntInfo* character = fragment.getRelateCharacterEntInfo())
        return Whole{character->visual.Title, character->visual.Desc,
                     record.isRepeatPlayerRole(character->Id)};
    if (const PolicyEntInfo* entity = fragment.getRelatePolicyEntInfo())
        return Whole{entity->Title, entity->Desc, record.isRepeatPolicyRole(entity->Id)};
    return std::nullopt;
}

}  // namespace

FeaturedFragment::FeaturedFragment(Node& root, int index) {
    // The first place has no number in its node names: index 0 gives "spec-ib", index 1 gives
    // "spec2-ib".
    const std::string number = index == 0 ? "" : std::to_string(index + 1);
    const ChildBinder children(&root);
    children(&m_box, "spec" + number + "-ib")(&m_haveLabel, "have" + number + "-richlabel")(
        &m_glow, "spec" + number + "-arm");
}

void FeaturedFragment::refreshHead(OrvantaRichLabel& description) {
    // Comes before the lookup, so that an empty id hides the nodes although the method then
    // returns early.
    for (Node* node : std::initializer_list<Node*>{m_box, m_haveLabel, m_glow})
        node->setVisible(!m_id.empty());
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(m_id);
    if (!fragment || !fragment->itemData) return;

    const std::optional<Whole> whole = findWhole(*fragment);
    if (whole) description.setString(localized(whole->description));
    showGoodsInBox(*m_box, *fragment->itemData);
    showTooltipWhileHeld(m_box, fragment->itemData);
    m_box->setItemName(localized(whole ? whole->title : fragment->itemData->ItemName));
    m_box->setNameLabelToRight();
    m_box->getNameLabelRight()->setScale(0.8f);

    const int owned = GameRecord::getInstance()->getItemInfoItemCount(m_id);
    // Once the whole is owned, the label gives just the count; before that also the number
    // required, such as 12 and 50.
    m_haveLabel->setString(whole && whole->isOwned
                               ? localized("id_time_gacha_fg_%d", owned)
                               : localized("id_time_gacha_hf_%d_%d", owned, fragment->requiredCount));
}

}  // namespace Orvanta
