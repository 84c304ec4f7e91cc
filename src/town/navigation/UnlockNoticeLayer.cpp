/*
 * Gates functions that are still locked: a caller asks admits, and a refusal opens the notice as a
 * window at the same time. The notice fills a fixed layout with the function's icon, its title and
 * two lines on how it unlocks, and a touch closes it.
 */
#include "town/navigation/UnlockNoticeLayer.h"

#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ImageView.h"
#include "record/GameRecord.h"
#include "town/navigation/TownFunctions.h"

namespace Orvanta {

bool UnlockNoticeLayer::admits(FuncUIType type) {
    // In debug mode the record is not asked, so no notice appears and callers go on.
    if (isDebugMode || GameRecord::getInstance()->getFuncIsUnlock(type)) return true;
    showWindow(create(type));
    return false;
}

bool UnlockNoticeLayer::init(FuncUIType type) {
    Label* firstLine = nullptr;
    Label* secondLine = nullptr;
    ImageView* icon = nullptr;
    const bool isBuilt = initWithLayout(
        "UI/MainScene/FuncUnlockNoticeLayer.csb",
        {bind("descLabel1", firstLine), bind("descLabel2", secondLine), bind("funcImg", icon)});
    if (!isBuilt) return false;
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    icon->loadTexture(getFuncIconFile(type));
    if (Sprite* title = createFuncTitleSprite(type)) {
        title->setPosition(icon->getPosition() - Vec2(0, 30));
        title->setScale(0.5f);
        m_rootNode->addChild(title);
    }
    // A function without a record here keeps the texts that the layout brings.
    if (const FuncUnlockData* condition =
            findRecord(ConfigDataManager::getInstance()->m_funcUnlockMap, type)) {
        firstLine->setString(localized(condition->unlockDesc1));
        secondLine->setString(localized(condition->unlockDesc2));
    }
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

}  // namespace Orvanta
