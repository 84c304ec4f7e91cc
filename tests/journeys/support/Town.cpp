#include "journeys/support/Town.h"

#include "engine/events/EventDispatcher.h"
#include "features/activities/window/ActivityUI.h"

namespace Orvanta {
namespace {

void leaveScene(const Target& mark) {
    journey().waitFor(mark);
    // A window may have opened by itself.
    do {
        journey().wait(1);
        journey().tap("closeBtn");
    } while (journey().isShown(mark) && Director::instance().events().areTouchesEnabled());
    waitForTown();
}

}  // namespace

void setBack(Value& player, int wonStages, int level) {
    winStages(player, wonStages);
    player["teamLevel"] = level;
    player["funcUnlockStatusMap"] = ValueMap();
}

void waitForTown() {
    const auto isThere = [] {
        const MainTownScene* self = MainTownScene::getSelf();
        return self && self->isRunning() && self->getPlayer() &&
               !Director::instance().isSceneChangePending() &&
               Director::instance().events().areTouchesEnabled();
    };
    journey().waitUntil(isThere, 30);
    journey().wait(1);
}

void goToMap() {
    journey().tap("fightBtn");
    journey().waitUntil([] { return !MainTownScene::getHost(); });
}

void goToMapAndBack() {
    goToMap();
    journey().tap("closeBtn");
    waitForTown();
}

void sleepFor(int days) {
    closeAll();
    journey().skipDays(days);
    journey().logInAgain();
    waitForTown();
}

void expectAndClose(const std::string& name) {
    if (name == "GatyaUI") return leaveGacha();
    if (name == "PveMainScene") return leaveScene("tab-btns");
    if (name == "PvpMainScene") return leaveScene("Text_Rank");
    if (name == "WorldMatchMainScene") return leaveScene("timeInfoLabel");
    const auto isOnTop = [&] {
        const ModuleUI* top = topWindow();
        return top && std::string_view(typeid(*top).name()).ends_with(name + "E");
    };
    journey().waitUntil([&] { return isOnTop() && !isWaiting(); });
    journey().wait(0.3f);
    ModuleUI::popWindow();
    journey().wait(0.5f);
}

void leaveGacha() {
    journey().waitFor("Btn1");
    journey().wait(1);
    journey().tap("btnClose");
    waitForTown();
}

void openHub(const std::string& tab) {
    journey().tapInWorld("pveDoor");
    waitForHub();
    journey().tap("tab-btns/" + tab);
    journey().wait(0.3f);
}

void waitForHub() {
    journey().waitFor("tab-btns");
    journey().wait(1.2f);
}

void buy(const std::string& product) {
    journey().tap("chongzhiBtn");
    buyInShop(product);
    closeAll();
}

void buyInShop(const std::string& product) {
    // Of a pay screen that stays silent.
    constexpr float kPatience = 20;
    const int orders = journey().countCalls("checkPay");
    journey().waitFor("contentListView");
    journey().wait(0.5f);
    journey().scrollTo("contentListView/" + product);
    journey().tap("contentListView/" + product);
    journey().waitUntil([&] { return journey().countCalls("checkPay") > orders; }, kPatience);
    journey().wait(1.5f);
}

std::string claimMails() {
    journey().tap("mailBtn");
    journey().wait(0.5f);
    journey().look("mails");
    std::string titles;
    Value own = journey().onServer();
    for (auto [id, mail] : own["mailDataMap"].asMap())
        if (!mail["hasGetReward"].asBool()) titles += mail["title"].asString() + "\n";
    journey().tap("getAllBtn");
    journey().wait(1);
    closeAll();
    return titles;
}

void chooseEvent(const std::string& id) {
    if (!topWindow<ActivityUI>()) {
        journey().tap("actBtn");
        journey().waitUntil([] { return topWindow<ActivityUI>(); });
        journey().wait(0.5f);
    }
    journey().scrollTo("leftList/" + id);
    journey().tap("leftList/" + id);
}

void drawInTavern(const std::string& button) {
    journey().tapInWorld("gachaDoor");
    journey().waitFor("Btn1");
    journey().wait(1);
    journey().tap(button);
    journey().wait(5);
    journey().tap("AgainBtn");
    closeAll();
    leaveGacha();
}

void visitArena() {
    journey().tapInWorld("pvpDoor");
    journey().waitFor("Text_Rank");
    journey().wait(1);
    journey().tap("closeBtn");
    waitForTown();
}

}  // namespace Orvanta
