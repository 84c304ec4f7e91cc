/*
 * Keeps the bar with money, energy and the player's panel in step with the game record. Each frame
 * compares a snapshot of the shown values with the last one and redraws on a difference, while
 * energy is also asked from the server and then counted on between replies. Taps lead to shops,
 * alerts, the profile and the energy tooltip. Windows may lift the money part above themselves;
 * the bar keeps a list of these lifts and follows the latest. If the layout could not be loaded,
 * m_rootNode stays null and the refreshing methods do nothing.
 */
#include "town/topbar/TopFrameNode.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/text/NumberTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/FrontWindow.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/layout/LayoutReaderRegistry.h"
#include "engine/render/Sprite.h"
#include "engine/ui/LoadingBar.h"
#include "features/shop/shops/ShopLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "features/social/profile/ProfileLayer.h"
#include "player/money/CoinShortage.h"
#include "player/money/EnergyShortage.h"
#include "player/money/describeEnergy.h"
#include "player/rules/RuleNames.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersShop.h"
#include "server/transport/AskedUnseen.h"
#include "server/transport/ReturnCodes.h"
#include "town/notices/NoticeManager.h"
#include "town/topbar/EnergyTimeTooltipNode.h"

namespace Orvanta {
namespace {

constexpr long kTapLock = 800;
constexpr const char* kEnergyTimes = "energyTimes";
constexpr float kCoinWidth = 100;
constexpr float kEnergyWidth = 130;
constexpr Color4B kOutline{0, 0, 0};
constexpr char kSource[] = "TopFrameNode";
constexpr char kOwnNodeName[] = "__name";

// A reply or the release pool may still hold the former player's bar.
const PlayerScoped forget([] {
    // The pointer is cleared first, so that whatever runs during the removal finds no bar. The
    // release then gives up the reference that went with the pointer.
    TopFrameNode* bar = TopFrameNode::m_self.exchange(nullptr);
    if (!bar) return;
    bar->removeFromParent();
    bar->release();
});

// The label belongs to its place as a child; the returned pointer is for later updates. Long
// amounts are shrunk to the width of a coin field.
Label* addCoinLabel(Node& place, int amount) {
    Label* label = TTFLabelHelper::create("", 24, TextAlign::center, 0);
    label->enableOutline(kOutline, 2);
    TTFLabelHelper::setShrinkString(label, createCoinString(amount), kCoinWidth);
    place.addChild(label);
    return label;
}

OrvantaRichLabel* addRichLabel(Node& place, float fontSize, float width) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, width);
    label->setDefaultOutLineColor(kOutline);
    label->setDefaultOutLineSize(2);
    place.addChild(label, 0, kOwnNodeName);
    return label;
}

// Up to the button beside it.
void showPower(OrvantaRichLabel& label, int power) {
    constexpr float kWidth = 144;
    TTFLabelHelper::setShrinkString(&label, localized("power:%d", power), kWidth);
}

void showGoldShop() {
    openChargeShopFromPurse(kSource);
}

// The shop is one shared object, so it is switched to the VIP page before it is added as a window.
void showVipPage() {
    ShopLayer* shop = ShopLayer::getInstance();
    shop->showBuyInfo();
    shop->showVipInfo();
    ModuleUI::addModuleUI(shop);
}

}  // namespace

// Named with its class because a constructor does not reach overrides in derived classes. The
// result is dropped, so a failed init leaves a bar without content.
TopFrameNode::TopFrameNode() {
    TopFrameNode::init();
}

bool TopFrameNode::init() {
    // Replies may ask for the bar before the game's own widgets can be read.
    if (!LayoutReaderRegistry::instance().has("ButtonWithLabelReader")) return false;
    Node* root = layout_loader::load("UI/Common/CoinNode.csb");
    if (!root) return false;
    // Set before the parts are built, since refreshVipLev() and the others called on the way
    // return early without it.
    m_rootNode = root;
    inheritGlobalZOrder(kWindowZOrder);
    addChild(m_rootNode, 0, kOwnNodeName);
    createWealthLabels();
    bindButtons();
    createPlayerPanel(*ChildBinder(m_rootNode).g<Node*>("iconNode"));
    // Comes last because the reply writes to the energy label.
    requestEnergy();
    return true;
}

void TopFrameNode::createWealthLabels() {
    const GameRecord& record = *GameRecord::getInstance();
    m_copperLabel = addCoinLabel(*ChildBinder(m_rootNode).g<Node*>("LabelNode1"), record.m_saveCopper);
    m_goldLabel = addCoinLabel(*ChildBinder(m_rootNode).g<Node*>("LabelNode2"), record.m_saveGold);
    m_energyLabel = addRichLabel(*ChildBinder(m_rootNode).g<Node*>("LabelNode3"), 24, 99999);
    TTFLabelHelper::setShrinkString(m_energyLabel, _getEnergyStr(), kEnergyWidth);
}

void TopFrameNode::bindButtons() {
    bindChildren(m_rootNode, {
                                 onTap("addBtn1", [this] { buyCopper(); }),
                                 onTap("addBtn2", showGoldShop),
                                 onTap("addBtn3", [this] { buyEnergy(); }),
                                 onTap("energyTimeInfoBtn", [this] { toggleEnergyTimes(); }),
                                 onTap("iconNode/chargeBtn", showVipPage),
                             });
}

// Creates each label before the refresh that fills it. Name, level and experience bar are
// refreshed together, so all three must exist by then.
void TopFrameNode::createPlayerPanel(Node& panel) {
    ButtonWithLabel* vipButton = nullptr;
    Sprite* vipWord = nullptr;
    Node* vipPlace = nullptr;
    bindChildren(&panel, {bind("chargeBtn", vipButton), bind("vipNode/Vipword_Vip", vipWord),
                          bind("vipNode/levLabelNode", vipPlace), bind("combatLabel", m_powerLabel),
                          bind("expLoading", m_expBar)});
    NoticeManager::getInstance()->registerNode("head_node", &panel, {1, -2});
    createHead(*ChildBinder(&panel).g<Node*>("headNode"));

    vipButton->setColorType(ButtonWithLabel::ColorType::vip);
    vipButton->setBtnLabelString(localized("VIP"));
    vipWord->setPicture("UI/MainScene/topFrame_vipWord.png");
    vipWord->setScale(1);
    m_vipLabel = Label::createWithBMFont("fonts/number_vip.fnt", "");
    m_vipLabel->setScale(0.2f);
    m_vipLabel->setAnchorPoint({0, 0.5f});
    vipPlace->addChild(m_vipLabel);
    refreshVipLev();

    m_nameLabel = addRichLabel(*ChildBinder(&panel).g<Node*>("idNode"), 28, 800);
    m_nameLabel->setAnchorPoint({0, 0.5f});
    m_levelLabel = addRichLabel(*ChildBinder(&panel).g<Node*>("levelNode"), 20, 800);
    refreshCharInfo(false);
    // The team's power would tell the screens of itself, and so ask for this bar while it is made.
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    // The leader's stored power stands in until refreshVisualBattlePoint() writes the team's;
    // without a leader it is 0.
    showPower(*m_powerLabel, leader ? leader->m_power : 0);
}

void TopFrameNode::createHead(Node& place) {
    m_head = Sprite::create();
    place.addChild(m_head);
    // Needs m_head, which is why the sprite starts without a picture.
    refreshPlayerHeadIcon();
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        // The touch is converted to the head's own space, so the rectangle starts at the origin
        // wherever the panel lies. A miss returns false and leaves the touch to others.
        const bool isHit =
            Rect({}, m_head->getContentSize()).containsPoint(m_head->convertTouchToNodeSpace(touch));
        if (isHit) showWindow(ProfileLayer::create());
        return isHit;
    };
    events().addListener(listener, m_head);
}

// Runs at each entry into a scene. The head picture is not among the values that update()
// compares, so it is refreshed here, and energy is asked anew.
void TopFrameNode::onEnter() {
    Node::onEnter();
    scheduleUpdate();
    refreshPlayerHeadIcon();
    requestEnergy();
}

// The values that update() watches. Anything else the bar should follow by itself has to be added
// here and to Shown.
TopFrameNode::Shown TopFrameNode::look() {
    const GameRecord& record = *GameRecord::getInstance();
    return {record.m_saveCopper, record.m_saveGold,          record.getEnergyNum(),
            record.getVipLev(),  GameRecord::getUserLevel(), record.getTeamLevelExpPercentage()};
}

void TopFrameNode::update(float) {
    const Shown now = look();
    // The exchange stores the new snapshot and returns the old one. If copper goes from 500 to
    // 700, this frame differs and redraws; the next compares 700 with 700 and stops here.
    if (now == std::exchange(m_shown, now)) return;
    refreshCoinNum();
    refreshEnergyNum();
    refreshVipLev();
    // Leaves out the team's power, which is redrawn when refreshCharInfo() is called with true.
    refreshCharInfo(false);
}

void TopFrameNode::requestEnergy() {
    // A negative id means that no server is chosen yet, so there is nobody to ask; the offline
    // version goes on regardless.
    if (serverSession().getCurrentServerId() < 0 && !isOfflineVer()) return;
    const AskedUnseen nobodyWaits;
    // The reply holds a reference to the bar, so it can still write to it after the bar left its
    // scene. An empty code counts as success like an ok code; on failure the record stays as it
    // was.
    WebServersShop::updateCurEnergy(
        [bar = RefPtr(this)](const std::string& code, int energy, int secondsLeft) {
            if (!code.empty() && !ReturnCodes::checkRetCodeIsOk(code)) return;
            // The record comes first, because the label is written from it. The check in every
            // frame is started here too, so it does not run before a good reply.
            GameRecord::getInstance()->setEnergyNum(energy);
            GameRecord::getInstance()->setEnergyLeftTime(secondsLeft);
            bar->refreshEnergyNum();
            // Energy comes back everywhere, and in the first frame after the phone has slept.
            scheduler().schedule([bar = bar.get()](float) { bar->_updateEnergyNum(); }, bar.get(), 0,
                                 "TopFrameNodeUpdate");
        });
}

// Online the clock may add energy, and the label is redrawn only if the number changed. Offline
// the clock is not asked to restore here, and the label is redrawn on each call.
void TopFrameNode::_updateEnergyNum() {
    GameRecord& record = *GameRecord::getInstance();
    const int before = record.getEnergyNum();
    if (!isOfflineVer()) EnergyClock::getInstance()->restore();
    if (record.getEnergyNum() != before || isOfflineVer()) refreshEnergyNum();
}

// Shows a negative count as 0, while the record keeps its value.
std::string TopFrameNode::_getEnergyStr() const {
    return describeEnergy(std::max(GameRecord::getInstance()->getEnergyNum(), 0),
                          GameRecord::getMaxEnergyNum());
}

void TopFrameNode::buyEnergy() {
    if (!m_energyLock.Lock(kTapLock)) return;
    const GameRecord& record = *GameRecord::getInstance();
    const int bought = record.getSC_CurEnergyBuyTimes();
    // Opens the alert at once if the record holds a count below the limit, such as 2 of 5. For 0
    // of 5 or 5 of 5 the server is asked first, and the alert follows a good reply.
    if (bought > 0 && bought < record.getSC_MaxEnergyBuyTimes()) return showBuyEnergyAlert();
    WebServersShop::getCurEnergyBuyTimes(ifStillHere([](const std::string& code, int, int) {
        if (!code.empty() && !ReturnCodes::checkRetCodeIsOk(code)) return showNotice(localized("err"));
        showBuyEnergyAlert();
    }));
}

void TopFrameNode::buyCopper() {
    if (!m_copperLock.Lock(kTapLock)) return;
    audio_utils::playUISound("copper_open");
    showBuyCopperAlert(kSource, false, nullptr);
    umengadapter::logEvent("EnterCopperPay", "type1");
}

// Closes the tooltip if it is the topmost window, known by its name; otherwise fetches the counts
// of purchases and opens it.
void TopFrameNode::toggleEnergyTimes() {
    // The button stays above its own tooltip.
    if (const auto& windows = ModuleUI::s_waitingStack;
        !windows.empty() && windows.back()->getName() == kEnergyTimes)
        return ModuleUI::popWindow();
    WebServersShop::getCurEnergyBuyTimes(
        ifStillHere([bar = RefPtr(this)](const std::string&, int bought, int allowed) {
            // The reference keeps the bar alive until the reply, but it may have left the scene by
            // then, and the tooltip takes its position from the bar.
            if (bar->isRunning()) bar->showEnergyTimes(bought, allowed);
        }));
}

void TopFrameNode::showEnergyTimes(int bought, int allowed) {
    Node* tooltip = EnergyTimeTooltipNode::create(bought, allowed);
    if (!tooltip) return;
    ModuleUI* window = ModuleUI::createDummy();
    // The tooltip is a child of the window, so the window's position is taken off the world point:
    // (600, 500) in a window at (100, 50) gives (500, 450).
    tooltip->setPosition(ChildBinder(m_rootNode).g<Node*>("energyTimeNode")->convertToWorldSpace({}) -
                         window->getPosition());
    window->setName(kEnergyTimes);
    window->addChild(tooltip);
    // A touch anywhere closes the tooltip and does not reach what lies below.
    window->swallowAllTouchEvent([window] { window->closeWindow(); });
    window->m_maskOpacity = 80;
    window->setInOutMode(InOutType::Scale, 0);
    ModuleUI::addAfterPrevious(window);
}

void TopFrameNode::refreshCoinNum() {
    refreshCopperNum();
    refreshGoldNum();
}

// Without m_rootNode the labels were not created, hence the test here and in the refreshers below.
void TopFrameNode::refreshCopperNum() {
    if (m_rootNode)
        TTFLabelHelper::setShrinkString(
            m_copperLabel, createCoinString(GameRecord::getInstance()->m_saveCopper), kCoinWidth);
}

void TopFrameNode::refreshGoldNum() {
    if (m_rootNode)
        TTFLabelHelper::setShrinkString(m_goldLabel, createCoinString(GameRecord::getInstance()->m_saveGold),
                                        kCoinWidth);
}

void TopFrameNode::refreshEnergyNum() {
    if (m_rootNode) TTFLabelHelper::setShrinkString(m_energyLabel, _getEnergyStr(), kEnergyWidth);
}

void TopFrameNode::refreshVipLev() {
    if (m_rootNode) m_vipLabel->setString(std::to_string(GameRecord::getInstance()->getVipLev()));
}

void TopFrameNode::refreshVisualBattlePoint() {
    GameRecord& record = *GameRecord::getInstance();
    // Computing the power can lead back here, and the flag ends that circle. It must stay the last
    // condition: set before another one that returns, it would remain true and block every later
    // refresh.
    if (!m_rootNode || !record.getCurRoleData(StageType::Normal, 0) ||
        std::exchange(m_isRefreshingPower, true))
        return;
    showPower(*m_powerLabel, record.getVisualBattlePoint(false));
    m_isRefreshingPower = false;
}

void TopFrameNode::refreshCharInfo(bool withBattlePoint) {
    if (!m_rootNode) return;
    if (withBattlePoint) refreshVisualBattlePoint();
    m_levelLabel->setString(std::to_string(GameRecord::getUserLevel()));
    // The record gives a fraction and the bar takes percent: 0.25 becomes 25.
    m_expBar->setPercent(GameRecord::getInstance()->getTeamLevelExpPercentage() * 100);
    refreshPlayerName();
}

void TopFrameNode::refreshPlayerName() {
    constexpr float kNameWidth = 178;
    if (m_rootNode)
        TTFLabelHelper::setShrinkString(
            m_nameLabel, withoutMarkup(getNoname(GameRecord::getInstance()->getPlayerName())), kNameWidth);
}

void TopFrameNode::refreshPlayerHeadIcon() {
    if (m_rootNode)
        m_head->setPicture(getHeadIconFileByIdx(GameRecord::getInstance()->getPlayerHeadIconIdx()));
}

// Moves the money and energy parts and leaves the player's panel where it is. The names must exist
// in the layout.
void TopFrameNode::setNeedInfoGlobalZOrder(float order) {
    if (!m_rootNode) return;
    const ChildBinder children(m_rootNode);
    for (const char* name : {"Money1_2", "TopBanner_3", "Money2_1", "TopBanner_4", "UI_Energy_1",
                             "energyTimeInfoBtn", "LabelNode1", "LabelNode2", "LabelNode3"})
        children.g<Node*>(name)->setAllGlobalZOrder(order);
    for (const char* name : {"addBtn1", "addBtn2", "addBtn3"}) {
        Widget* button = children.g<Widget*>(name);
        button->setAllGlobalZOrder(order);
        // The plus buttons work at the normal order and stop from kWindowZOrder + 1 on, so a
        // window under the lifted bar can't have shops opened over it from there.
        button->setTouchEnabled(order < kWindowZOrder + 1);
    }
}

// Drops an earlier lift of the same window first, so that each has at most one entry, and then
// lifts only for the topmost window.
void TopFrameNode::liftFor(const ModuleUI& window, float order) {
    lowerFor(window);
    // A new record redraws also what others cover.
    const auto& windows = ModuleUI::s_waitingStack;
    if (windows.empty() || windows.back().get() != &window) return;
    // The address serves to recognize the window and is not followed; the window must call
    // lowerFor() before it goes, or its entry would keep the bar lifted.
    m_lifts.emplace_back(&window, order);
    setNeedInfoGlobalZOrder(order);
}

// Static, so that a window can leave without creating a bar. A window without a lift may call it
// too.
void TopFrameNode::lowerFor(const ModuleUI& window) {
    TopFrameNode* bar = m_self;
    if (!bar) return;
    std::erase_if(bar->m_lifts, [&window](const auto& lift) { return lift.first == &window; });
    // The latest remaining lift counts, not the highest. After lifts to 10 and then 20, lowering
    // the second returns to 10, while lowering the first stays at 20.
    bar->setNeedInfoGlobalZOrder(bar->m_lifts.empty() ? kWindowZOrder : bar->m_lifts.back().second);
}

}  // namespace Orvanta
