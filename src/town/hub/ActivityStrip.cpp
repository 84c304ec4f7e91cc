/*
 * Decides which offer buttons the town shows, what times and markers they carry, and where they
 * stand. The constructor wires the taps and sets a first state, showByRules applies the rules in
 * full, and update repeats the parts that can change while the player looks on. Most of this goes
 * through show, which finds a button by name and tolerates a missing one. Packing the buttons
 * comes after the changes of visibility, since it skips the hidden ones. The facts come from the
 * records and the formula parameters; the strip itself keeps little more than its nodes and a
 * countdown.
 */
#include "town/hub/ActivityStrip.h"

#include <algorithm>
#include <span>

#include "config/ConfigDataManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/HintMark.h"
#include "core/windows/FrontWindow.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/activities/CarnivalLayer.h"
#include "features/activities/signin/SendVipLayer.h"
#include "features/activities/signin/SevenDaySignLayer.h"
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"
#include "features/activities/tabs/ladders/GrowthFundNewLayer.h"
#include "features/activities/v3/ActivityAdvanceNoticeUI.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/shop/gacha/TimeLimitedCharGachaLayer.h"
#include "features/shop/offers/CashBackLayer.h"
#include "features/shop/offers/LimitTimeChargeLayer.h"
#include "features/shop/offers/welfare/FirstChargeNoticeLayer.h"
#include "features/shop/offers/welfare/FulikaLayer.h"
#include "features/shop/offers/welfare/GoldGetWayUI.h"
#include "features/shop/offers/welfare/OnlineRewardUI.h"
#include "features/shop/offers/welfare/ServerCardNoticeUI.h"
#include "features/shop/offers/welfare/SevenDayTargetUI.h"
#include "features/shop/offers/welfare/SuperVipLayer.h"
#include "features/shop/shops/ShopLayer.h"
#include "player/rules/GuideStatus.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"
#include "server/functions/WebServersOffers.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {
namespace {

constexpr char kMarkerName[] = "roomNoticeArm";
// The order here is the order on the screen, and the first name marks where the line starts.
// Buttons in neither list keep the place that the layout gave them.
constexpr const char* kRow[] = {"actBtn",      "chongzhiBtn", "firstCashBtn",    "timeLimitedCharGachaBtn",
                                "mothCardBtn", "cashBackBtn", "vipGrowFoundBtn", "carnivalBtn"};
constexpr const char* kColumn[] = {"goldWayBtn", "onlineRewardBtn", "sevenDaySignBtn",
                                   "acGiftBtn",  "signBtn",         "godEquipBtn"};
constexpr float kRowStep = 90;
constexpr float kColumnStep = -65;

// What a switch counts as when it isn't configured; the numbers themselves serve as the fallback
// parameter.
enum class Default { off = 0, on = 1 };

// "vip" is looked up as "mainTownSwitch_vip", and any value but 0 turns it on.
bool isSwitchedOn(const std::string& name, Default missing) {
    return getFormulaParam("mainTownSwitch_" + name, static_cast<float>(missing)) != 0;
}

bool hasDiscountCharge() {
    const GameRecord& record = *GameRecord::getInstance();
    return isSwitchedOn("limitCharge", Default::off) && record.getLimitTimeChargeLeftTime() > 0 &&
           record.getHaveLimitTimeCharge();
}

bool hasTimedGacha() {
    return isSwitchedOn("timeLimitedCharGacha", Default::off) &&
           ActivityRecord::getInstance()->isTimelimitedCharGachaActived();
}

bool hasOnlineReward() {
    // An end time that has passed still counts, because the reward then waits to be claimed.
    return isSwitchedOn("onlineReward", Default::on) &&
           GameRecord::getInstance()->getOnlineRewardEndTime() > 0;
}

bool hasVipGiftToClaim() {
    const GameRecord& record = *GameRecord::getInstance();
    // One gift that is earned but not yet taken is enough.
    return std::ranges::any_of(
        ConfigDataManager::getInstance()->m_signInGetVipMap, [&record](const auto& gift) {
            return record.hasEarnedSendVip(gift.second.day) && !record.getIsGetSendVip(gift.second.day);
        });
}

void showTime(Node& button, const std::string& text) {
    if (auto* label = button.getChild<OrvantaRichLabel>("timeRichLabel")) label->setString(text);
}

void showClaimMarker(Node& button, bool isShown) {
    constexpr float kInset = 40;
    // Measured from the far corner: a button 120 wide gets its marker at x = 80.
    const Size size = button.getContentSize();
    if (Node* marker =
            showHintMark(button, kMarkerName, {size.width - kInset, size.height - kInset}, isShown))
        marker->setScale(2);
}

void showAdvancePicture(Node& button, const std::string& path) {
    auto* sprite = button.getChild<Sprite>("image-sprite");
    if (!sprite) return;
    showFileOrDownload(*sprite, path);
    scaleToFit(sprite, sprite->getContentSize(), button.getContentSize());
}

void showShop() {
    ShopLayer::getInstance()->showBuyInfo();
    ModuleUI::addModuleUI(ShopLayer::getInstance());
}

void showCarnival() {
    WebServersOffers::getCarnivalInfo(ifStillHere([](bool isOk) {
        // The answer comes later, when the town may be gone, so success alone doesn't open the
        // window.
        if (isOk && MainTownScene::getHost()) openNew<CarnivalLayer>();
    }));
}

// Each instance is a plain function without parameters, so its address fits the pointer that
// afterWait takes.
template <class Window>
void openWithSound() {
    showWindow(withSound(Window::create()));
}

void showTimedGacha() {
    // Asked again here, because the offer may have ended between the tap and the end of the wait.
    if (ActivityRecord::getInstance()->isTimelimitedCharGachaActived())
        openWithSound<TimeLimitedCharGachaLayer>();
}

std::vector<ButtonRig::Row> getButtons(MainTownScene& town) {
    // The action holds the town by reference, so the town must outlive the wired buttons. `open`
    // is copied, as the parameter is gone once the row is returned.
    const auto afterWait = [&town](const char* name, void (*open)()) {
        return ButtonRig::Row{
            .path = name, .action = [&town, open] { town.openAfterWait(open); }, .lockMilliseconds = 0};
    };
    std::vector<ButtonRig::Row> rows{
        {"signBtn", MainTownScene::showSignInLayer, StringDefine::NOTICE_SIGNIN_UI},
        {"goldWayBtn", openNew<GoldGetWayUI>},
        {"actBtn",
         [] { MainTownScene::showActivityLayer(-1); },
         StringDefine::NOTICE_ACTIVITY_UI,
         {1.2f, 1},
         {{"guide_activityUIEnter", "activityUI"}}},
        {"chongzhiBtn", showShop},
        afterWait("vipBtn", openWithSound<SendVipLayer>),
        afterWait("discountChargeBtn", openWithSound<LimitTimeChargeLayer>),
        afterWait("timeLimitedCharGachaBtn", showTimedGacha),
        afterWait("activityAdvanceNoticeBtn", openWithSound<ActivityAdvanceNoticeUI>),
        {"sevenDaySignBtn", openNew<SevenDaySignLayer>},
        {"cashBackBtn", openNew<CashBackLayer>},
        {"acGiftBtn", MainTownScene::showLevelRewardsLayer, "acGiftBtn"},
        {"vipGrowFoundBtn", openNew<GrowthFundNewLayer>, "growthFundNewBtn"},
        {"carnivalBtn", showCarnival, "carnivalBtn"},
        {"firstCashBtn", [] { ModuleUI::addModuleUI(FirstChargeNoticeLayer::create(1)); }, "firstCash"},
        {"godEquipBtn", openNew<GodEquipActivityUI>},
        {"onlineRewardBtn", openNew<OnlineRewardUI>},
        {"sevenDayTargetBtn", openNew<SevenDayTargetUI>},
        {"mothCardBtn", openNew<FulikaLayer>},
        {"forerverCardBtn", ServerCardNoticeUI::showFoverCardNotice},
    };
    // The names above are relative to the strip: "signBtn" becomes "huoDongNode/signBtn". The row
    // for superVipBtn is added after the loop because that button isn't in the strip.
    for (ButtonRig::Row& row : rows) row.path.insert(0, "huoDongNode/");
    rows.push_back({.path = "superVipBtn", .action = openNew<SuperVipLayer>, .isOptional = true});
    return rows;
}

}  // namespace

ActivityStrip::ActivityStrip(MainTownScene& town, Node& root, ButtonRig& buttons)
    : m_root(root), m_strip(ChildBinder(&root).g<Node*>("huoDongNode")) {
    buttons.wire(getButtons(town));
    // Stays hidden until refreshSuperVipBtnShow is called; neither showByRules nor update does
    // that.
    show("superVipBtn", false);
    show("activityAdvanceNoticeBtn", false);
    show("timeLimitedCharGachaBtn", hasTimedGacha());
    refreshSevenDaySignUI();
    refreshFirstCashEnterUI();
    refreshGodEquipEnterUI();
}

Node* ActivityStrip::find(const std::string& name) const {
    // The strip goes first; the fallback to the root serves buttons outside it, and layouts
    // without a strip.
    Node* button = m_strip ? m_strip->getChildByName(name) : nullptr;
    return button ? button : m_root.getChildByName(name);
}

Node* ActivityStrip::show(const std::string& name, bool isShown) {
    Node* button = find(name);
    if (button) button->setVisible(isShown);
    // Null means missing or hidden alike, so a caller can skip the texts and markers of a button
    // that nobody sees.
    return isShown ? button : nullptr;
}

void ActivityStrip::showByRules() {
    const GameRecord& record = *GameRecord::getInstance();
    show("cashBackBtn", isSwitchedOn("testCharge", Default::off));
    show("acGiftBtn", checkCanShowAcGiftBtn());
    show("vipGrowFoundBtn", ActivityRecord::getInstance()->isNeedShowGrowFoundNewBtn());
    show("carnivalBtn", secondsUntil(record.getCarnivalEndTime()) > 0);
    show("vipBtn", isSwitchedOn("vip", Default::off));
    // The refresh can only hide this button, so it has to come after show, or a finished calendar
    // would appear again.
    if (show("sevenDaySignBtn", isSwitchedOn("sevenSign", Default::off))) refreshSevenDaySignUI();
    refreshFirstCashEnterUI();
    refreshTimedOffers();
    show("godEquipBtn", isSwitchedOn("godEquip", Default::off) && !isGodEquipGeted());
    refreshOnlineReward();
    show("sevenDayTargetBtn",
         isSwitchedOn("sevenDayTarget", Default::on) && !record.m_sevenDayTargetStatusMap.empty());
    refreshCards();
    // Last, since the places depend on what all the lines above have shown or hidden.
    refreshActivityBtnPos();
}

void ActivityStrip::update(float dt) {
    // The marker stands for either of two things: today's sign-in is still open, or a gift can be
    // claimed.
    showVipMarker(!GameRecord::getInstance()->getTodayIsSign() || hasVipGiftToClaim());
    refreshFirstCashEnterUI();
    refreshCards();
    // The countdown is static, so it runs on when the town is built anew. It restarts at 1
    // whatever the overshoot, so a long frame causes one refresh and not several.
    if ((s_secondCountdown -= dt) <= 0) {
        s_secondCountdown = 1;
        refreshTimedOffers();
        refreshOnlineReward();
    }
    refreshAdvanceNotice();
    // Repeated at each update because any of the refreshes above may have opened or closed a gap.
    refreshActivityBtnPos();
}

void ActivityStrip::showVipMarker(bool isShown) {
    const Node* button = find("vipBtn");
    if (Node* marker = button ? button->getChildByName("vipArm") : nullptr) marker->setVisible(isShown);
}

void ActivityStrip::refreshTimedOffers() {
    // The remaining time is written only while the button shows.
    if (Node* button = show("discountChargeBtn", hasDiscountCharge()))
        showTime(*button, getAboutTime(GameRecord::getInstance()->getLimitTimeChargeLeftTime()));
    Node* button = show("timeLimitedCharGachaBtn", hasTimedGacha());
    if (!button) return;
    // The end time comes from the activity's entry; without one, the label keeps its text.
    if (const ActivityInfo* gacha =
            ActivityRecord::getInstance()->getActivityByType(ActivityType::TimeLimitedCharGacha))
        showTime(*button, getAboutTime(secondsUntil(gacha->basic.endTimestamp)));
}

void ActivityStrip::refreshCards() {
    // Both cards are on by default, so a switch hides them only when it is configured as 0.
    show("mothCardBtn",
         isSwitchedOn("monthCard", Default::on) && ServerCardNoticeUI::isNeedShowMonthCardEntry());
    show("forerverCardBtn",
         isSwitchedOn("foreverCard", Default::on) && ServerCardNoticeUI::isNeedShowFoverCardEntry());
}

void ActivityStrip::refreshOnlineReward() {
    Node* button = show("onlineRewardBtn", hasOnlineReward());
    if (!button) return;
    const int remaining = secondsUntil(GameRecord::getInstance()->getOnlineRewardEndTime());
    // Less than a whole second left counts as ready: the time gives way to the marker and the
    // glow.
    const bool isReady = remaining < 1;
    showTime(*button, isReady ? "" : getCommonTimeStrMS(remaining));
    showClaimMarker(*button, isReady);
    auto* glow = button->getChild<Armature>("canGetArm");
    // Acts only when readiness changes. This runs every second, and playing the animation each
    // time would start it over.
    if (!glow || glow->isVisible() == isReady) return;
    glow->setVisible(isReady);
    isReady ? glow->getAnimation()->play("Animation2", -1, 1) : glow->getAnimation()->stop();
}

void ActivityStrip::refreshAdvanceNotice() {
    Node* button = find("activityAdvanceNoticeBtn");
    if (!button) return;
    const ActivityInfo* activity =
        getIsGuideDramaDone() ? ActivityRecord::getInstance()->fetchAdvanceNoticeActivity() : nullptr;
    // The picture is set only on the way from hidden to shown, which spares loading it at every
    // update.
    if (activity && !button->isVisible()) showAdvancePicture(*button, activity->basic.icon);
    button->setVisible(activity);
}

void ActivityStrip::refreshSevenDaySignUI() {
    Node* button = find("sevenDaySignBtn");
    if (!button) return;
    const GameRecord& record = *GameRecord::getInstance();
    const auto& days = record.m_sevenDaySignDataVec;
    showClaimMarker(*button, !days.empty() && record.haveNewSevenDaySignCanGet());
    // True for an empty list as well, so the button also hides while there are no days. Nothing
    // here shows it again.
    if (std::ranges::all_of(days, &SevenDaySignData::haveGet)) button->setVisible(false);
}

void ActivityStrip::refreshFirstCashEnterUI() {
    show("firstCashBtn",
         isSwitchedOn("firstCharge", Default::off) && GameRecord::getInstance()->isFirstChargeOffered());
}

void ActivityStrip::refreshGodEquipEnterUI() {
    show("godEquipBtn", !isGodEquipGeted());
}

void ActivityStrip::refreshSuperVipBtnShow() {
    // Level or payment is enough, but the switch must be on too. With the fallbacks of 15 and 6,
    // level 10 with 6 paid shows the button, and level 10 with 5 paid doesn't.
    const bool hasLevel =
        static_cast<float>(GameRecord::getUserLevel()) >= getFormulaParam("superVipOpenLevel", 15);
    const bool hasCharged = static_cast<float>(GameRecord::getInstance()->getChargeTotalPrice()) >=
                            getFormulaParam("superVipOpenChargePrice", 6);
    // This switch lacks the "mainTownSwitch_" prefix, so isSwitchedOn would look up another name.
    // Not configured means off.
    show("superVipBtn", getFormulaParam("switch_superVip", 0) != 0 && (hasLevel || hasCharged));
}

bool ActivityStrip::checkCanShowAcGiftBtn() {
    const ActivityInfo* activity =
        ActivityRecord::getInstance()->getActivityByType(ActivityType::LevelRewards);
    // The activity must be known and running; the switch can only take the button away.
    return activity && activity->isActived() && isSwitchedOn("acGiftBtn", Default::on);
}

// From the place of the line's first button, whether that shows or not.
void ActivityStrip::refreshActivityBtnPos() {
    // The pointer to a member picks the coordinate to change, so one function packs both lines and
    // leaves the other coordinate as it is.
    const auto pack = [this](std::span<const char* const> names, float Vec2::*axis, float step) {
        const Node* first = find(names.front());
        float next = first ? first->getPosition().*axis : 0;
        for (const char* name : names) {
            Node* button = find(name);
            if (!button || !button->isVisible()) continue;
            Vec2 position = button->getPosition();
            // Takes the free place and moves on by one step. From x = 100 with the second button
            // hidden, the others land at 100, 190 and 280. The first button either gets its own
            // place back or is skipped, so packing again and again doesn't shift the line.
            position.*axis = std::exchange(next, next + step);
            button->setPosition(position);
        }
    };
    pack(kRow, &Vec2::x, kRowStep);
    // The negative step gives each further button a lower y than the one before.
    pack(kColumn, &Vec2::y, kColumnStep);
}

}  // namespace Orvanta
