#include "stages/modes/TravelMainScene.h"

#include "app/title/AntiAddictionUI.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "config/tables/ShopTables.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "player/items/RewardNotices.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersActivities.h"
#include "stages/modes/TeamLevelWatch.h"
#include "stages/session/OVTransitionFade.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

namespace {

const FollowsRecord<TravelMainScene> kFollows(&TravelMainScene::askForPoints);

constexpr char kContinuous[] = "continuousTravel";
constexpr float kRestSeconds = 1;
// The new level takes more than one to appear.
constexpr float kCelebrationSeconds = 3;

}  // namespace

void TravelMainScene::jumpToThisScene() {
    if (Scene* scene = createScene()) fadeToScene(scene);
}

Scene* TravelMainScene::createScene() {
    return sceneOf(create());
}

bool TravelMainScene::init() {
    Node* layout = layout_loader::load("UI/TravelUI/TravelMainScene.csb");
    if (!layout) return false;
    inheritGlobalZOrder(kWindowZOrder);
    addChild(layout);
    bindLayout(*layout);
    m_road.emplace(*layout);
    if (const VipInfo* vip = GameRecord::getInstance()->getCurVipInfo()) {
        m_points = TravelPoints(vip->maxTravelPoints, getWholeParam("travel_point_cd_time", 1));
        m_mostPurchases = vip->travelBuyTimes;
    }
    askForPoints();

    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    scheduleUpdate();
    UIWorldScene::playHubMusic();
    return true;
}

void TravelMainScene::askForPoints() {
    WebServersActivities::enterTravel(stateTaker());
}

void TravelMainScene::update(float) {
    m_road->scroll();
    checkAntiAddiction();
}

void TravelMainScene::bindLayout(Node& layout) {
    ButtonWithLabel* onceButton = nullptr;
    Label* vipHint = nullptr;
    bindChildren(&layout, {bind("travelOneBtn", onceButton), bind("travelContinueBtn", m_continueButton),
                           bind("vipInfoLabel", vipHint), bind("leftTimesInfo", m_pointsLabel),
                           bind("restoreTimeInfo", m_restoreLabel), onTap("closeBtn", [this] { close(); }),
                           onTap("travelOneBtn", [this] { travelOnce(); }),
                           onTap("travelContinueBtn", [this] { setContinuous(!isScheduled(kContinuous)); })});
    onceButton->setBtnLabelString(localized("id_travelOne"));
    onceButton->setColorType(ButtonWithLabel::ColorType::gold);
    setContinuous(false);

    const int vipLevel = GameRecord::getInstance()->getVipLev();
    const int neededVip = std::max(getWholeParam("continous_travel_vip_level", 1), 1);
    const bool mayContinue = vipLevel >= neededVip;
    m_continueButton->setTouchEnabled(mayContinue);
    if (!mayContinue) m_continueButton->setColorType(ButtonWithLabel::ColorType::gray);
    vipHint->setString(localized("id_vip_travel", neededVip));
    vipHint->setVisible(!mayContinue);
}

void TravelMainScene::close() {
    audio_utils::playUISound(SoundID::SD_COMMON_CLOSE);
    UIWorldScene::enterUIWorldScene(false);
}

void TravelMainScene::travelOnce() {
    if (m_isTravelling) return;
    if (!m_points.areKnown()) return travelOnceKnown();
    if (m_points.getPoints() < 1) {
        setContinuous(false);
        return offerPoints();
    }
    m_isTravelling = true;
    WebServersActivities::travelOne([scene = RefPtr(this), before = TeamLevelWatch()](
                                        bool isOk, int copper, int teamExp, int copperRatio, int expRatio,
                                        int freshTime, int points, const std::string& rewardIds) {
        scene->m_isTravelling = isOk;
        if (!isOk) return;
        scene->setPoints(points, freshTime);
        scene->collect({copper, copperRatio, teamExp, expRatio, rewardIds}, before);
    });
}

void TravelMainScene::travelOnceKnown() {
    m_isTravelling = true;
    WebServersActivities::enterTravel(
        [scene = RefPtr(this), take = stateTaker()](bool isOk, int freshTime, int points, int purchases) {
            scene->m_isTravelling = false;
            take(isOk, freshTime, points, purchases);
            if (isOk && scene->isRunning()) scene->travelOnce();
        });
}

void TravelMainScene::collect(const Gains& gains, const TeamLevelWatch& before) {
    const int teamExp = clampedProduct(gains.teamExp, gains.expRatio);
    const int copper = clampedProduct(gains.copper, gains.copperRatio);
    GameRecord::getInstance()->addTeamExp(teamExp);
    OverlapHint::showGetText(localized("id_travelExp_result_%d", teamExp), gains.expRatio);
    const RefPtr<ModuleUI> levelUp = before.celebrateRise();
    OverlapHint::showGetText(localized("id_travelCoin_result_%d", copper), gains.copperRatio);
    const std::list<std::string> rewards = splitToStringList(gains.rewardIds, ",");
    grantRewards({rewards.begin(), rewards.end()});

    runAfter(*this, levelUp ? kCelebrationSeconds : kRestSeconds, [this, levelUp] {
        if (levelUp) levelUp->closeIfOnTop();
        m_isTravelling = false;
    });
}

void TravelMainScene::setContinuous(bool isOn) {
    m_continueButton->setBtnLabelString(localized(isOn ? "id_stop_travel" : "id_travelContinue"));
    if (!isOn) return unschedule(kContinuous);
    schedule([this](float) { travelOnce(); }, getFormulaParam("continue_travel_feq", 3), kContinuous);
    travelOnce();
}

int TravelMainScene::getPointsPrice() const {
    return getWholeParam("travelBuyCost" + std::to_string(clampedSum(m_purchases, 1)),
                         getWholeParam("maxTravelBuyCost", 1));
}

void TravelMainScene::offerPoints() {
    // The next journey may have asked while the finger was on the button.
    if (!ModuleUI::s_waitingStack.empty()) return;
    const int cost = getPointsPrice();
    AlertViewUI* question = AlertViewUI::create(
        {.title = "tishi",
         .text = localized("id_buyTravelPoint_%d_%d_%d", cost, m_purchases, m_mostPurchases),
         .hasCancel = true,
         .titlePicture = {}});
    if (!question) return;
    // It may have risen with a purchase on another phone.
    question->onOk([scene = RefPtr(this), cost] {
        scene->getPointsPrice() > cost ? scene->offerPoints() : scene->buyPoints(cost);
    });
    showWindow(question, 3000);
}

void TravelMainScene::buyPoints(int cost) {
    if (m_purchases >= m_mostPurchases) return showNotice(localized("id_buyTravelTimes_over"));
    if (checkCanPayCost(cost, CoinType::Gold, false)) {
        WebServersActivities::buyTravelPoints(afterPaying(cost, CoinType::Gold, stateTaker()));
    } else {
        showNoCoinAlert(CoinType::Gold, "");
    }
}

std::function<void(bool, int, int, int)> TravelMainScene::stateTaker() {
    return [scene = RefPtr(this)](bool isOk, int freshTime, int points, int purchases) {
        if (!isOk) return;
        scene->m_purchases = purchases;
        scene->setPoints(points, freshTime);
    };
}

void TravelMainScene::setPoints(int points, int freshTime) {
    m_points.set(points, freshTime);
    countDown(
        *this, [this] { return m_points.getNextTime(); }, [this](int) { refreshLabels(); });
}

void TravelMainScene::refreshLabels() {
    m_points.catchUp();
    GameRecord::getInstance()->setCurTravelTimes(m_points.getPoints());
    m_pointsLabel->setString(localized("id_travelTimesInfo_%d_%d", m_points.getPoints(), m_points.getMost()));
    const int seconds = std::max(secondsUntil(m_points.getNextTime()), 0);
    m_restoreLabel->setString(seconds > 0 ? localized("id_leftTravelTime_%s", getCommonTimeStrMS(seconds))
                                          : localized("id_leftTravelTime_max"));
}

}  // namespace Orvanta
