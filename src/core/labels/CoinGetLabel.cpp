/*
 * Shows a short-lived yellow text for coins received. The label becomes a child of the parent,
 * which must not be null, and x and y count in the parent's space.
 */
#include "core/labels/CoinGetLabel.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/actions/Actions.h"

namespace Orvanta {

void showCoinGetLabel(Node* parent, int amount, int x, int y, bool gold) {
    const std::string text = localized(gold ? "getGoldNumber%d" : "getCopperNumber%d", amount);
    Label* label = TTFLabelHelper::create(text, 30, TextAlign::start, 0);
    label->setTextColor(Color4B(255, 255, 0));
    label->enableOutline(Color4B(0, 0, 0), 2);
    label->setPosition(static_cast<float>(x), static_cast<float>(y));
    label->setGlobalZOrder(1500);
    parent->addChild(label);
    // Both actions run at once for one second: the label rises by 80 while it fades, then takes
    // itself off the parent, so callers have nothing to clean up.
    label->runAction(actions::sequence({actions::moveBy(1, Vec2(0, 80)), actions::removeSelf()}));
    label->runAction(actions::fadeOut(1));
}

}  // namespace Orvanta
