#include "features/characters/collection/EntPortrait.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/StarInfoNode.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "features/characters/collection/EntBagData.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

namespace {

// Shown for what no number of fragments can buy.
constexpr int kOutOfReach = 99999;

void showFragments(const ChildBinder& children, const EntBagInfoViewData& view) {
    const int owned = view.m_fragmentOwned;
    const int step = view.getFragmentsForNextStep();
    const int needed = step < 1 ? kOutOfReach : step;
    const bool isUnderWay = step >= 1 && view.m_hasFragmentInfo && view.m_starLevel < kMaxStarLevel;
    children.g<LoadingBar*>("info-fragment-slider")
        ->setPercent(isUnderWay ? static_cast<float>(owned) * 100 / static_cast<float>(needed) : 100);
    children.g<OrvantaRichLabel*>("info-fragment-num-richlabel")
        ->setString(owned < needed ? createStringFromFormat("%d/%d", owned, needed)
                                   : createStringFromFormat("[255#120#0]%d[255#255#255]/%d", owned, needed));
}

}  // namespace

void arrangePortraitBox(ItemBoxWithText& box) {
    box.getIcon()->setLocalZOrder(100);
    if (StarInfoNode* stars = box.getStarNode()) {
        stars->getParent()->setLocalZOrder(110);
        stars->setScale(1.1f);
    }
}

void showEntPortrait(Node& window, const EntBagInfoViewData& view) {
    const ChildBinder children(&window);
    ItemBoxWithText& icon = *children.g<ItemBoxWithText*>("info-icon-ib");
    arrangePortraitBox(icon);
    icon.setCharAdvanceLevSpotNum(0);
    view.updateToIcon(&icon);

    const std::string name = localized(view.m_title);
    const Color3B color = icon.getColorByLevel(-1);
    Label& nameLabel = *children.g<Label*>("info-name-label");
    nameLabel.setString(name);
    nameLabel.setTextColor({color.r, color.g, color.b, 255});
    children.g<OrvantaRichLabel*>("info-s-title-richlabel")->setString(name + localized("id-story"));
    children.g<OrvantaRichLabel*>("info-s-desc-richlabel")->setString(localized(view.m_desc));
    showFragments(children, view);
}

}  // namespace Orvanta
