#include "features/characters/popups/MakeItemResultEffectUI.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/widgets/TurningLight.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

const FollowsRecord<MakeItemResultEffectUI> kStays([](MakeItemResultEffectUI&) {});

void fadeInAfterPause(Node& node) {
    setAllCOE(&node);
    node.setOpacity(0);
    node.runAction(actions::sequence({actions::delay(1), actions::fadeIn(0.7f)}));
}

}  // namespace

bool MakeItemResultEffectUI::initByItemInfo(const std::string& itemId) {
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
    ItemBoxWithText* box = nullptr;
    OrvantaRichLabel* text = nullptr;
    if (!item ||
        !initWithLayout("UI/FragmentUI/FragmentMakeItemUI.csb",
                        {bind("icon-ib", box),
                         bindIn("intro-node", text, {.fontSize = 24, .outline = 3, .maxWidth = 680})}))
        return false;
    box->refreshById(itemId);
    box->setInnerNum(0);
    if (Node* light = createTurningLight(getLightFile(item->Rarity), kCalmLight)) box->addChild(light, -1);
    text->setDefaultFontColor(box->getColorByLevel(-1));
    text->setString(localized(item->Introduction));
    fadeInAfterPause(*box);
    fadeInAfterPause(*text);
    box->setTouchEnabled(false);
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

std::string MakeItemResultEffectUI::getLightFile(int rarity) {
    return "UI/Common/UI_FrameLight" + std::to_string(std::clamp(rarity / 20 + 1, 2, 5)) + ".png";
}

}  // namespace Orvanta
