#include "features/activities/v3/ActivityAdvanceNoticeUI.h"

#include "engine/render/Sprite.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

bool ActivityAdvanceNoticeUI::init() {
    const auto close = [this] {
        if (!isOnTop()) return;
        closeWindow();
        ActivityRecord::getInstance()->hadShowAdvanceNoticeActivity();
    };
    Node* holder = nullptr;
    if (!initWithLayout("UI/BulletinUI/BulletinLayer.csb",
                        {bindOptional("image-node", holder), onTap("close-btn", close)}))
        return false;
    if (const ActivityInfo* activity = ActivityRecord::getInstance()->fetchAdvanceNoticeActivity();
        activity && holder) {
        Sprite* picture = Sprite::create();
        showFileOrDownload(*picture, activity->basic.desc);
        holder->addChild(picture);
    }
    return true;
}

}  // namespace Orvanta
