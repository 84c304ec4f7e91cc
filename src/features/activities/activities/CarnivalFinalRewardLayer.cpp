/*
 * Shows the final reward with its progress, its text and a claim button, and sends the claim to
 * the server. The window is first filled from the data it is given; after a claim that succeeds,
 * the button is set again from the copy in GameRecord.
 */
#include "features/activities/activities/CarnivalFinalRewardLayer.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/lists/ListRows.h"
#include "engine/ui/ListView.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersOffers.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

Widget* createTextCell(const std::string& text) {
    constexpr Size kSize{600, 200};
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", 22, 500);
    label->setDefaultFontColor({255, 255, 255});
    label->setAlignmentH(TextAlign::start);
    label->setString(text);
    // The anchor at the middle of the left edge and a height of 100 in a cell of 200 centre the
    // text vertically.
    label->setAnchorPoint({0, 0.5f});
    label->setPositionY(kSize.height / 2);
    return createListCell(label, kSize);
}

}  // namespace

bool CarnivalFinalRewardLayer::init(const CarnivalFinalRewardData& data) {
    ItemBoxWithText* box = nullptr;
    ListView* text = nullptr;
    const bool isBuilt = initWithLayout(
        "UI/ActivityUI2/CarnivalLastRewardLayer.csb",
        {
            bind("itembox", box),
            bind("textListview", text),
            showText("processLabel",
                     localized("id_carnivalProcess_%d_%d", data.curProcess, data.totalProcess)),
            onTap("getBtn", [this] { claim(); }),
            onTap("closeBtn", [this] { closeIfOnTop(); }),
        });
    // Without the layout, box and text are still null, so nothing below may run.
    if (!isBuilt) return false;
    // The name label is moved only when there was a reward to show.
    if (showAnyRewardInBox(*box, data.rewards)) box->setNameLabelToRight();
    box->setTouchEnabled(true);
    text->pushBackCustomItem(createTextCell(localized(data.desc)));
    _refreshBtnWithData(data);
    return true;
}

void CarnivalFinalRewardLayer::_refreshBtnWithData(const CarnivalFinalRewardData& data) {
    bindChildren(m_rootNode, {showClaimStatus("getBtn", data.status)});
}

void CarnivalFinalRewardLayer::claim() {
    // The RefPtr keeps the window alive until the reply comes, even if the player has closed it by
    // then.
    WebServersOffers::getCarnivalFinalReward(
        [window = RefPtr(this)](bool isOk, const std::vector<std::string>& rewards) {
            // A failed claim grants nothing and leaves the button as it was.
            if (!isOk) return;
            grantRewards(rewards);
            window->_refreshBtnWithData(GameRecord::getInstance()->m_carnivalFinalRewardData);
            NoticeManager::getInstance()->updateFirstCash();
        });
}

}  // namespace Orvanta
