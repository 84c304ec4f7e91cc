#include "battle/ui/sweep/TowerSweepUI.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "battle/ui/sweep/TowerSweepModel.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/rewardOf.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/layout/StandIns.h"
#include "core/layout/showChild.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "engine/ui/ScrollView.h"
#include "modes/pve/tower/TowerPreUIV3.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/money/CurrencyReports.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/types/TowerParam.h"

namespace Orvanta {
namespace {

constexpr float kEndRetryPause = 5;
constexpr float kBoxSide = 107;
constexpr std::size_t kColumns = 6;

const FollowsRecord<TowerSweepUI> kFollows(&TowerSweepUI::refreshData);

TowerSweepModel& model() {
    return *TowerSweepModel::getInstance();
}

std::vector<std::pair<std::string, int>> rewardsRarestFirst() {
    std::vector<std::pair<std::string, int>> rewards(model().getRewardCounts().begin(),
                                                     model().getRewardCounts().end());
    std::ranges::stable_sort(rewards, std::greater(), [](const auto& entry) {
        return ConfigDataManager::getInstance()->getItemDataByName(rewardOf(entry.first).ItemId)->Rarity;
    });
    return rewards;
}

void reportCopper() {
    for (const auto& [reference, times] : model().getRewardCounts()) {
        const RewardDataInfo& reward = rewardOf(reference);
        if (reward.ItemId == "Copper_Coin")
            bonusCopper("Get_TowerCoin", clampedProduct(times, reward.RewardNum));
    }
}

}  // namespace

bool TowerSweepUI::init() {
    Node* floorPlace = nullptr;
    Label* price = nullptr;
    const std::vector<ChildBinding> children{
        bind("sweep-title-label-node", floorPlace),
        bind("sweep-title-arm", m_titleArmature),
        bind("get-bwl", m_getRewardBtn),
        bind("hangup-bwl", m_hangupBtn),
        bind("immed-btn", m_immedBtn),
        showTextIn("immed-btn/immed-label-node", localized("LC_IMM_COMPLETE"), {.fontSize = 25}),
        bindIn("immed-btn/immed-hc-label-node", price, {.fontSize = 18, .color = {255, 255, 0}}),
        bindIn("time-label-node", m_timeLabel, {.fontSize = 20, .outline = 1}),
        bind("content-scrollview", m_contentView),
        onTap("get-bwl", [this] { getRewards(); }),
        onTap("hangup-bwl", [this] { hangUp(); }),
        onTap("immed-btn", [this] { finishAtOnce(); }),
    };
    if (!initWithLayout("UI/Sweep/TiantiSweepUI.csb", children)) return false;
    m_floorLabel = Label::createWithBMFont("UI/Sweep/sweeplevel.fnt", "");
    floorPlace->addChild(m_floorLabel);
    price->setString(std::to_string(TowerSweepModel::getImmedPrice()));
    m_hangupBtn->setBtnLabelString(localized("LC_HANGUP"));
    m_getRewardBtn->setBtnLabelString(localized("GetReward"));
    m_getRewardBtn->setColorType(ButtonWithLabel::ColorType::red);
    model().update();
    refreshData();
    scheduleUpdate();
    return true;
}

void TowerSweepUI::update(float dt) {
    if (model().isEndDue() && (m_endRetryDelay -= dt) <= 0) askForEnd();
    // A record may have ended it, too.
    const bool showsRun = m_hangupBtn->isVisible();
    if (model().update() || showsRun != model().hasSweep()) refreshData();
}

void TowerSweepUI::askForEnd() {
    m_endRetryDelay = kEndRetryPause;
    model().requestEnd([held = RefPtr<TowerSweepUI>(this)](bool isOk) {
        if (!isOk) return;
        reportCopper();
        held->refreshData();
    });
}

void TowerSweepUI::refreshData() {
    const bool isRunning = model().hasSweep();
    for (Node* node : std::initializer_list<Node*>{m_floorLabel, m_hangupBtn, m_immedBtn, m_timeLabel})
        node->setVisible(isRunning);
    m_getRewardBtn->setVisible(!isRunning);
    m_titleArmature->setVisible(!isRunning);
    showChild(*m_rootNode, "sweep-title-bg-arm", false);
    if (isRunning) {
        const int left = std::max(model().getLeftTime(), 1);
        m_floorLabel->setString(localized("LC_SWEEP_LEVEL", model().getCurFloor() + 1LL));
        m_timeLabel->setString(createStringFromFormat("[]%s[fontColor=0#255#0]%02d:%02d",
                                                      localized("LC_SWEEP_LEFT_TIME").c_str(), left / 60,
                                                      left % 60));
    } else {
        m_titleArmature->getAnimation()->play("Saodangwan");
        m_wait.reset();
    }
    showRewards();
}

void TowerSweepUI::showRewards() {
    const auto rewards = rewardsRarestFirst();
    const Size view = m_contentView->getContentSize();
    const float gap = std::trunc(view.width / kColumns - kBoxSide);
    const float step = gap + kBoxSide;
    const std::size_t rows = (rewards.size() + kColumns - 1) / kColumns;
    const float height = std::max(static_cast<float>(rows) * step, view.height);
    const Size inner(gap + step * kColumns, height);
    // The clock redraws in every second; the player's scrolling stays.
    if (inner != m_contentView->getInnerContainerSize()) m_contentView->setInnerContainerSize(inner);

    for (ItemBoxWithText* box : m_boxes) box->setVisible(false);
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        if (i == m_boxes.size()) {
            m_boxes.push_back(orEmpty(ItemBoxWithText::createFromCSB()));
            m_contentView->addChild(m_boxes.back());
        }
        ItemBoxWithText& box = *m_boxes[i];
        showRewardInBox(box, rewards[i].first, rewards[i].second);
        box.setVisible(true);
        box.setPosition(gap + kBoxSide / 2 + static_cast<float>(i % kColumns) * step,
                        height - kBoxSide / 2 - static_cast<float>(i / kColumns) * step);
    }
}

void TowerSweepUI::hangUp() {
    if (!isOnTop()) return;
    closeWindow();
    model().fireSweepUIClosed();
}

void TowerSweepUI::finishAtOnce() {
    if (m_wait) return;
    m_wait.emplace();
    model().finishImmed([held = RefPtr<TowerSweepUI>(this)](bool isOk) {
        if (!isOk) held->m_wait.reset();
    });
}

void TowerSweepUI::getRewards() {
    if (!isOnTop()) return;
    const TowerParam* run = GameRecord::getInstance()->getCurTowerParam();
    if (TowerPreUIV3* tower = TowerPreUIV3::getInstance(); tower && run)
        tower->setCurTowerIdx(run->curFloorIdx);
    closeWindow();
    for (const auto& [reward, times] : model().getRewardCounts())
        OverlapHint::showGetRewards("", reward, times);
    model().fireSweepUIClosed();
}

}  // namespace Orvanta
