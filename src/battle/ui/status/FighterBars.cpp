#include "battle/ui/status/FighterBars.h"

#include "battle/ui/status/HeadIconWithAnimation.h"
#include "core/widgets/ProgressActionStrip.h"
#include "engine/text/Label.h"

namespace Orvanta {

ProgressActionStrip* addBar(Node& place, const std::string& backName, const std::string& frontName) {
    ProgressActionStrip* bar = ProgressActionStrip::create("UI/FightUI/" + backName + ".png",
                                                           "UI/FightUI/" + frontName + ".png", "");
    place.addChild(bar);
    return bar;
}

ProgressActionStrip* addHpBar(Node& place) {
    return addBar(place, "UI_Fight_HpBar_back", "UI_Fight_HpBar");
}

ProgressActionStrip* addSpBar(Node& place) {
    ProgressActionStrip* bar = addBar(place, "UI_Fight_EnBar_back", "UI_Fight_EnBar");
    bar->setPercentBoth(0);
    return bar;
}

void moveBar(ProgressActionStrip& bar, float percent) {
    if (percent > 0)
        bar.setPercentWithAction(percent, 1);
    else
        bar.setPercentBoth(0);
}

void showPercent(Label& label, float percent) {
    label.setString(std::to_string(static_cast<int>(std::ceil(percent))) + "%");
}

void replaceHead(Node& placeholder, HeadIconWithAnimation* head) {
    constexpr char kName[] = "headIcon";
    Node& panel = *placeholder.getParent();
    panel.removeChildByName(kName);
    placeholder.setVisible(false);
    if (!head) return;
    head->setPosition(placeholder.getPosition());
    panel.addChild(head, 0, kName);
}

}  // namespace Orvanta
