#include "battle/world/scene/NoticeBoard.h"

#include "battle/world/scene/BattleScreen.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

namespace {

constexpr const char* kLabel = "contentLabel";

}  // namespace

bool NoticeBoard::init(float globalZOrder) {
    setPosition(screenCentre() + Vec2(0, 170));
    addChild(Sprite::create("UI/Common/Juneits.png"));
    setAllGlobalZOrder(globalZOrder);
    setVisible(false);
    return true;
}

void NoticeBoard::show(const std::string& textKey, float seconds) {
    showThen(textKey, seconds, actions::call([this] {
                 removeChildByName(kLabel);
                 setVisible(false);
             }));
}

void NoticeBoard::showOnce(const std::string& textKey, float seconds) {
    showThen(textKey, seconds, actions::removeSelf());
}

void NoticeBoard::showThen(const std::string& textKey, float seconds, Action* end) {
    stopAllActions();
    removeChildByName(kLabel);
    OrvantaRichLabel* label = createOutlinedRichLabel(localized(textKey), 30, 800);
    label->setDefaultFontColor({255, 255, 0});
    label->refresh();
    label->setName(kLabel);
    addAt(*this, label, {}, getGlobalZOrder());
    setAllCOE(this);
    setVisible(true);
    setOpacity(0);
    runAction(actions::fadeIn(0.2f));
    runAction(actions::sequence({actions::delay(seconds), actions::fadeOut(0.5f), end}));
}

}  // namespace Orvanta
