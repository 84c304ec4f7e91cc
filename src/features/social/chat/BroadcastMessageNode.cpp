#include "features/social/chat/BroadcastMessageNode.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/director/Scheduler.h"
#include "engine/render/Sprite.h"
#include "features/social/chat/ChatMessageData.h"
#include "features/social/chat/ChatUI.h"

namespace Orvanta {

bool BroadcastMessageNode::init(const ChatMessageData& line) {
    constexpr float kHeight = OverlapHint::kToastHeight;
    const std::string text = createStringFromFormat(
        "[scale_h=%g picture=%s][fontColor=%d#%d#%d  underlineColor=0#0#0]%s[fontColor=255#255#255]%s",
        kHeight - 14, "UI/ChatUI/Talk_Lb.png", 255, 200, 59, localized("%s:", line.getShownName()).c_str(),
        line.getShownText().c_str());
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, kHeight - 20, 99999);
    if (Sprite* ground = Sprite::create("UI/Common/Juneits.png")) {
        const Size size = ground->getContentSize();
        ground->setScale((label->getContentSize().width + 100) / size.width, kHeight / size.height);
        addChild(ground);
    }
    addChild(label);
    setAllCOE(this);
    return true;
}

// A turn later: the town itself may be leaving, and would take the next banner along.
void BroadcastMessageNode::onExit() {
    Node::onExit();
    scheduler().runOnMainThread([] { ChatUI::getInstance()->processBroadcastCache(); });
}

}  // namespace Orvanta
