#include "features/activities/tabs/gifts/ForeverCardActivityTab.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonBinding.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "features/shop/shops/openChargeShop.h"

namespace Orvanta {

namespace {

constexpr int kCardStep = 1;

// By step.
struct Gift {
    const char* button;
    RewardSlots slots;
};
constexpr Gift kGifts[] = {
    {"extra-rewards/get-bwl", {.format = "extra-rewards/%d-ib", .hasSmallIcons = true}},
    {"forever-rewards/get-bwl", {.format = "forever-rewards/%d-ib"}},
};

}  // namespace

bool ForeverCardActivityTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/ForeverCardTabNodeV3.csb")) return false;
    build();
    return true;
}

bool ForeverCardActivityTab::init(const ActivityInfo* activity, Node* host) {
    if (!host) return init(activity);
    m_activity = activity;
    m_rootNode = host;
    build();
    return Node::init();
}

void ForeverCardActivityTab::build() {
    const bool isForever = m_activity->getType() == ActivityType::ForeverCard;
    redraw({
        showIf("switch-node/z-node", isForever),
        showIf("switch-node/m-node", !isForever),
        showText("price-label", localized("$%d", m_activity.step(kCardStep).cntTarget)),
        onTap("buy-bwl", [] { openChargeShop("ForeverCardActivityTab"); }),
    });
    for (int step = 0; step < std::ssize(kGifts); ++step) {
        redraw({kGifts[step].slots.show(m_activity.step(step).rewardIds),
                labelledButton(kGifts[step].button, "GetReward", ButtonWithLabel::ColorType::gold,
                               [this, step] { claim(step); })});
    }
    updateData();
}

void ForeverCardActivityTab::updateData() {
    const bool isHeld = m_activity->isPassHeld();
    redraw({showRedButton("buy-bwl", "Buy", !isHeld)});
    for (int step = 0; step < std::ssize(kGifts); ++step)
        ChildBinder(m_rootNode)
            .g<ButtonWithLabel*>(kGifts[step].button)
            ->setAvailable(isHeld && m_activity.step(step).isOpen());
}

void ForeverCardActivityTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    if (isOk) updateData();
}

}  // namespace Orvanta
