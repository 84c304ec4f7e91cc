#include "features/social/mail/MailContentNode.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/ListView.h"
#include "player/items/RewardList.h"
#include "record/types/MailData.h"

namespace Orvanta {
namespace {

void showLetter(ListView& list, const std::string& text) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", 24, 400);
    label->setDefaultFontColor({50, 45, 32});
    label->setDefaultOutLineSize(0);
    label->setAlignmentH(TextAlign::start);
    label->setAlignmentV(TextAlign::start);
    label->setString(text);
    label->setAnchorPoint({0, 0});
    label->setPosition(20, 0);
    list.pushBackCustomItem(createListCell(label, label->getContentSize()));
}

void showAttachments(ListView& list, const std::string& rewards) {
    constexpr float kBoxScale = 0.84f;
    constexpr float kLeftShare = 0.34f;
    fillRewardList(
        list, splitToStringVector(rewards, ","),
        {.maxWidth = 450, .boxScale = kBoxScale, .cellScale = 0.94f, .gap = 16, .hasTooltips = true});
    list.setPositionX(list.getPositionX() - kLeftShare * list.getContentSize().width);
}

}  // namespace

bool MailContentNode::init(const MailData& mail) {
    Node* root = layout_loader::load("UI/MailUI/MailreceiveNode.csb");
    if (!root) return false;
    addChild(root);
    ListView* text = nullptr;
    ListView* rewards = nullptr;
    bindChildren(root, {
                           showText("titlecontentText", mail.title),
                           showText("sendofficeText", mail.sendBy),
                           showText("dateText", mail.startTime),
                           bind("ListView", text),
                           bind("rewardListView", rewards),
                       });
    showLetter(*text, mail.desc);
    showAttachments(*rewards, mail.hasGetReward ? "" : mail.reward);
    return true;
}

}  // namespace Orvanta
