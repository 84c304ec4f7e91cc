/*
 * Builds the announcement card from its layout, then fills in the picture, text and rewards of one
 * notice. The layout has to be loaded by init before refresh can find its nodes under m_rootNode.
 */
#include "features/activities/activities/ForenoticeCustomUI.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ForenoticeData.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/RewardList.h"

namespace Orvanta {

bool ForenoticeCustomUI::init() {
    // The callbacks are read at the tap, so they may be set after init.
    return initWithLayout("UI/ForenoticeUI/ForenoticeCustomLayer.csb",
                          {
                              onTap("continueBtn", [this] { closeThen(*this, m_continueCallback); }),
                              onTap("navBtn", [this] { closeThen(*this, m_navCallback); }),
                          });
}

void ForenoticeCustomUI::refresh(const ForenoticeData& notice) {
    bindChildren(m_rootNode, {showPicture("titleSpr", notice.Title), showText("descLabel", notice.desc)});
    refreshRewards(notice.reward);
}

void ForenoticeCustomUI::refreshRewards(const std::string& rewards) {
    // The rewards come as one string: "a,b" is split at the comma into two entries.
    fillRewardList(*ChildBinder(m_rootNode).g<ListView*>("listView"), splitToStringVector(rewards, ","),
                   {.boxScale = 0.6f, .cellScale = 0.8f, .gap = 16, .hasTooltips = true});
}

}  // namespace Orvanta
