#include "features/activities/signin/SignInCalendar.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/ListHelperManager.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ScrollView.h"
#include "features/activities/signin/SendVipLayer.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/money/CurrencyReports.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersRewards.h"

namespace Orvanta {
namespace {

constexpr float kCellScale = 0.8f;

GameRecord& record() {
    return *GameRecord::getInstance();
}

ConfigDataManager& tables() {
    return *ConfigDataManager::getInstance();
}

bool isOpenToday(int index) {
    return index == record().getSaveSignInDays() && !record().getTodayIsSign();
}

std::string glowNameOf(int index) {
    return "bg" + std::to_string(index + 1);
}

void addVipBadge(Node& cell, int level) {
    Label* label = createOutlinedLabel("V" + std::to_string(level), 22, 1);
    label->setTextColor({255, 255, 0});
    label->setPosition(-34, -4);
    label->setRotation(-32);
    Node* badge = Node::create();
    if (Sprite* ribbon = Sprite::create("UI/SignInUI/Qd_X2.png")) badge->addChild(ribbon);
    badge->addChild(label);
    badge->setPosition(-30, 36);
    badge->setScale(0.8f);
    cell.addChild(badge);
}

void markSigned(ItemBoxWithText& box) {
    setNodeGray(&box, true);
    if (Sprite* tick = Sprite::create("UI/SignInUI/Qd_Ok.png")) box.addChild(tick, 1, "signed");
}

void _getDayReward(const std::string& reward, int multiple) {
    constexpr BonusSource kSignInBonus = 8;
    grantRewards({reward}, multiple);
    analyseRewardBonus(reward, kSignInBonus, "Get_SignInCoin");
}

}  // namespace

SignInCalendar::SignInCalendar(Node& screen, Node& root, Rules rules)
    : m_screen(screen), m_rules(std::move(rules)) {
    bindChildren(&root, {bind("nodes-scrollview/nodes", m_cells)});
    showToday(*ChildBinder(&root).g<ScrollView*>("nodes-scrollview"));
    _initDayNode();
}

SignInCalendar::~SignInCalendar() {
    m_filler->clear();
}

int SignInCalendar::countSignedDays() {
    if (record().getSaveSignInDays() >= kDays) record().clearWeekSignInStatus();
    return record().getSaveSignInDays();
}

void SignInCalendar::previewRewards(int threshold) {
    if (const auto* rewards = tables().getSignDaysRewardIdsByDayIndex(threshold))
        OverlapRewardsUI::showRewards(*rewards);
}

void SignInCalendar::takeRewards(int threshold) {
    if (const auto* rewards = tables().getSignDaysRewardIdsByDayIndex(threshold)) awaitUnnamed(*rewards);
    record().setWeekSignInStatus(threshold, true);
    record().save();
}

std::string SignInCalendar::describeTotal() {
    return localized("id_signIn_total", record().getSaveSignInDays());
}

void SignInCalendar::showToday(ScrollView& view) {
    constexpr int kDaysInRow = 5, kRowsInView = 3, kHiddenRows = kDays / kDaysInRow - kRowsInView;
    const int rowBefore = record().getSaveSignInDays() / kDaysInRow - 1;
    view.jumpToPercentVertical(100.f * static_cast<float>(std::clamp(rowBefore, 0, kHiddenRows)) /
                               kHiddenRows);
}

void SignInCalendar::_initDayNode() {
    tables().getSignInRewards(m_rewards);
    if (m_rewards.size() > kDays) m_rewards.resize(kDays);
    m_filler =
        ListHelperT<std::vector<std::string>>::create(&m_rewards, [this](const std::string&, int index) {
            fillCell(index);
            return nullptr;
        });
    ListHelperManager::getInstance()->addHelper(m_filler);
    m_filler->update(0);
}

void SignInCalendar::fillCell(int index) {
    Node* cell = ChildBinder(m_cells).g<Node*>("d_" + std::to_string(index + 1));
    ItemBoxWithText* box = ItemBoxWithText::createForSignInList();
    cell->addChild(box, 0, "box");
    cell->setScale(kCellScale);
    if (isOpenToday(index)) addGlow(*cell, index);
    showAnyRewardInBox(*box, m_rewards[index]);
    box->setItemName("");
    box->setTouchEnabled(true);
    box->m_touchCallback = [this, index](ItemBoxWithText* touched, ItemBoxTouchEventType event) {
        onBoxTouched(*touched, event, index);
    };
    if (const int level = tables().getSignInVipLevel(m_rules.firstVipRow + index); level >= 1)
        addVipBadge(*cell, level);
    if (index < record().getSaveSignInDays()) markSigned(*box);
}

void SignInCalendar::addGlow(Node& cell, int index) {
    Armature* glow = loadArmature(m_rules.glowFile, "SingLight");
    if (!glow) return;
    glow->getAnimation()->playWithIndex(0, -1, 1);
    glow->setPosition(cell.getPosition());
    glow->setScale(kCellScale);
    m_cells->addChild(glow, 0, glowNameOf(index));
    cell.setLocalZOrder(1);
}

int SignInCalendar::getMultiple(int index) const {
    const int row = m_rules.firstVipRow + index;
    const int level = tables().getSignInVipLevel(row);
    return level >= 1 && record().getVipLev() >= level ? tables().getSignInVipRate(row) : 1;
}

void SignInCalendar::onBoxTouched(ItemBoxWithText& box, ItemBoxTouchEventType event, int index) {
    RewardTooltipNode::getInstance()->followTouch(box, event, [&](RewardTooltipNode& tooltip) {
        if (!isOpenToday(index))
            tooltip.showRewardInfo(&tables().getRewardInfoMapByName(m_rewards[index]), &box);
    });
    if (event == ItemBoxTouchEventType::clicked && isOpenToday(index)) claim(box, index);
}

void SignInCalendar::claim(ItemBoxWithText& box, int index) {
    const int multiple = getMultiple(index);
    WebServersRewards::getSignDayReward(m_rewards[index], multiple,
                                        [this, held = RefPtr(&m_screen), &box, index, multiple](bool isOk) {
                                            if (isOk) takeDay(box, index, multiple);
                                        });
}

void SignInCalendar::takeDay(ItemBoxWithText& box, int index, int multiple) {
    audio_utils::playUISound("signNormal");
    // After a lost answer the record has the day and its reward already.
    if (!record().getTodayIsSign()) {
        record().getTodaySignReward();
        _getDayReward(m_rewards[index], multiple);
    }
    if (SendVipLayer::s_current) SendVipLayer::s_current->refreshSignInInfo();
    markSigned(box);
    if (Node* glow = m_cells->getChildByName(glowNameOf(index))) glow->setVisible(false);
    record().save();
    m_rules.onSigned();
}

}  // namespace Orvanta
