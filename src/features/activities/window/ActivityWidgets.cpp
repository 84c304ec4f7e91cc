#include "features/activities/window/ActivityWidgets.h"

#include "app/Navigation.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/characters/lists/ArrowListModel.h"
#include "player/items/RewardNotices.h"
#include "player/money/CoinShortage.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/types/ActivityInfo.h"
#include "server/downloads/ImageDownloader.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"

namespace Orvanta {

ChildBinding showIf(const std::string& name, bool isShown) {
    return [=](const ChildBinder& children) {
        if (Node* node = children.g<Node*>(name)) node->setVisible(isShown);
    };
}

ChildBinding touchableIf(const std::string& name, bool isTouchable) {
    return [=](const ChildBinder& children) {
        if (auto* widget = children.g<Widget*>(name)) widget->setTouchEnabled(isTouchable);
    };
}

ChildBinding showPrice(const std::string& name, const std::string& textKey, CoinType coin,
                       std::string price) {
    return [=](const ChildBinder& children) {
        if (auto* button = children.g<ButtonWithLabel*>(name))
            button->setImageAndCast(localized(textKey), coin, price);
    };
}

ChildBinding showGoldPrice(const std::string& name, const std::string& textKey, std::string price) {
    return showPrice(name, textKey, CoinType::Gold, std::move(price));
}

ChildBinding showRank(const std::string& name, int rank) {
    return showText(name, rank < 0 ? localized("no rank") : std::to_string(rank));
}

ChildBinding showRedButton(const std::string& name, const std::string& textKey, bool isAvailable) {
    return [=](const ChildBinder& children) {
        auto* button = children.g<ButtonWithLabel*>(name);
        if (!button) return;
        button->setBtnLabelString(localized(textKey));
        button->setColorType(isAvailable ? ButtonWithLabel::ColorType::red
                                         : ButtonWithLabel::ColorType::gray);
        button->setTouchEnabled(isAvailable);
    };
}

ChildBinding showClaimStatus(const std::string& name, int status) {
    return [=](const ChildBinder& children) {
        auto* button = children.g<ButtonWithLabel*>(name);
        if (!button) return;
        const bool isClaimed = status == ActivityExtraInfo::kClaimed;
        button->setBtnLabelString(localized(status == ActivityExtraInfo::kInProgress ? "id_not_complete"
                                            : isClaimed                              ? "getAlready"
                                                                                     : "GetReward"));
        button->setAvailable(status == ActivityExtraInfo::kClaimable);
    };
}

ChildBinding pagedByArrows() {
    return [](const ChildBinder& children) {
        auto* list = children.g<ListView*>("content-listview");
        ArrowListModel().bind_relation(list, children.g<Button*>("left-arrow-btn"),
                                       children.g<Button*>("right-arrow-btn"),
                                       list && list->getDirection() == ScrollView::Direction::vertical);
    };
}

std::string describeProgress(int reached, int target, const char* format) {
    return localized(format, localized("jindu"), std::min(reached, target), target);
}

void showRefusal(const std::string& textKey) {
    showNotice(localized(textKey));
}

void showClaimResult(const ActivityExtraInfo& step, bool isOk, const std::string& text) {
    isOk ? showRewards(step.rewardIds) : showRefusal(text);
}

bool hasGoldOrAlerts(int price, const std::string& source) {
    if (price < 1 || checkCanPayCost(price, CoinType::Gold, false)) return true;
    showNoCoinAlert(CoinType::Gold, source);
    return false;
}

int getDrawsToSurePrize(int drawsMade, const std::string& cycleKey) {
    const int cycle = std::max(getWholeParam(cycleKey, 1), 1);
    return cycle - std::max(drawsMade, 0) % cycle;
}

void showFileOrDownload(Sprite& sprite, const std::string& picture) {
    if (Texture* download = ImageDownloader::getInstance()->findTexture(picture))
        sprite.setTexture(download);
    else if (FileUtils::instance().fileExists(picture))
        sprite.setPicture(picture);
}

void closeThen(ModuleUI& window, const std::function<void()>& action) {
    if (!window.isOnTop()) return;
    window.closeWindow();
    if (action) action();
}

void leaveForStages() {
    ModuleUI::popWindowAtOnce();
    navigationFromMainTo("normal_lvl", "ActivityUI");
}

void returnLaterTo(ActivityType type) {
    MainTownSceneRestoreUIStack::getInstance()->storeUI("ActivityUI",
                                                        {{"show_type", static_cast<int>(type)}});
}

}  // namespace Orvanta
