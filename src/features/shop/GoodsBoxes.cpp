/*
 * Dresses an item box for one item and reports whether it was a fragment found in the tables.
 * Fragments of policy and aid roles get their own frame and the small avatar, while all else keeps
 * the item frame and the plain icon.
 */
#include "features/shop/GoodsBoxes.h"

#include "config/ConfigDataManager.h"
#include "core/text/TextHelpers.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

bool showGoodsInBox(ItemBoxWithText& box, const ItemDataInfo& item, RareHighlight highlight) {
    const FragmentDataInfo* fragment =
        item.Type == ItemType::Fragment ? ConfigDataManager::getInstance()->getFragmentInfoByName(item.ItemID)
                                        : nullptr;
    ItemBoxFrameType frame = ItemBoxFrameType::item;
    if (fragment && fragment->type == ItemType::PolicyRole) frame = ItemBoxFrameType::policy;
    if (fragment && fragment->type == ItemType::AidRole) frame = ItemBoxFrameType::aid;

    box.setIconWithFile(frame == ItemBoxFrameType::item ? item.SrcName : avatar2AvatarSmall(item.SrcName));
    box.setColorLevelByRarity(item.Rarity, frame, highlight == RareHighlight::on);
    if (fragment) box.showTypeIcon(fragment->type);
    // The pointer becomes the answer, so a fragment without a table record counts as false, too.
    return fragment;
}

}  // namespace Orvanta
