#include "features/activities/tabs/draws/LuckyGachaTab.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/NumberTexts.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "player/items/RewardNotices.h"
#include "player/money/DeedPrice.h"
#include "record/json/JsonParser.h"
#include "server/functions/WebServersOffers.h"
#include "town/notices/NoticeManager.h"
#include "town/windows/HelpDetailLayer.h"

namespace Orvanta {

namespace {

constexpr RewardSlots kSlots{.format = "lucky-node/l_%d/icon", .count = RunningLight::kSlots};
constexpr float kTimeWidth = 320;

}  // namespace

bool LuckyGachaTab::init(const ActivityInfo* activity) {
    const bool isBuilt = initWithLayout(
        activity, "UI/ActivityUI/LuckyGachaTabNode.csb",
        {
            bindChests(),
            bindDrawButton("one-btn", "id_chou_1ci", 1, "luckyGachaOnce"),
            bindDrawButton("ten-btn", "id_chou_10ci", 10, "luckyGachaTen"),
            kSlots.show(splitToStringVector(activity->basic.rewards, ",")),
            onTap("whatbtn", [] { HelpDetailLayer::presentByFile("data/activity/luckyGachaExplain.txt"); }),
        });
    if (!isBuilt) return false;
    m_light.m_onLight = [this](int slot) { lightLucky(slot); };
    m_light.m_onArrived = [this] { onArrived(); };
    countDown([this](const std::string& timeLeft) { updateLeftTime(timeLeft); });
    updateLuckyCenterLabel();
    updateBags(kNone);
    scheduleUpdate();
    return true;
}

ChildBinding LuckyGachaTab::bindDrawButton(const std::string& name, const std::string& textKey, int times,
                                           const std::string& costKey) {
    return [=, this](const ChildBinder& children) {
        const auto draw = [=, this] { onBtnClicked(times, getWholeParam(costKey, 1)); };
        labelledButton(name, textKey, ButtonWithLabel::ColorType::gold, draw)(children);
        showGoldPrice(name, textKey, writeOut(getFormulaParam(costKey, 1)))(children);
    };
}

std::string LuckyGachaTab::describeTarget(int target) const {
    return localized("id_%dci", target);
}

void LuckyGachaTab::updateLeftTime(const std::string& timeLeft) {
    TTFLabelHelper::setShrinkString(
        ChildBinder(m_rootNode).g<OrvantaRichLabel*>("left-time-label"),
        formatChecked("[fontColor=255#255#255]%s[fontColor=30#255#59]%s", {localized("contime"), timeLeft}),
        kTimeWidth);
}

void LuckyGachaTab::updateLuckyCenterLabel() {
    redraw({showText("lucky-node/desc-richlabel", localized(m_activity->basic.desc)),
            showText("lucky-node/count-richlabel",
                     localized("id_zcbd_%d", getDrawsToSurePrize(getChestValue(), "luckyGachaFixedTimes")))});
}

void LuckyGachaTab::onBtnClicked(int times, int cost) {
    if (!m_isReady || !hasGoldOrAlerts(cost)) return;
    m_isReady = false;
    WebServersOffers::luckyActivityGacha(
        times,
        [tab = RefPtr(this), price = DeedPrice(std::max(cost, 0), CoinType::Gold),
         isCountUntold = Untold({m_activity.id()})](bool isOk, const std::vector<LuckyGachaResult>& results) {
            tab->m_isReady = !isOk || results.empty();
            if (!isOk) return;
            price.take();
            tab->countDraws(isCountUntold ? static_cast<int>(results.size()) : 0);
            tab->onGachaResult(results);
        });
}

void LuckyGachaTab::countDraws(int count) {
    if (ActivityInfo* activity = m_activity.find())
        activity->basic.progress = clampedSum(activity->basic.progress, count);
    NoticeManager::getInstance()->updateActivity(m_activity.id());
}

void LuckyGachaTab::onGachaResult(const std::vector<LuckyGachaResult>& results) {
    std::vector<int> slots;
    for (const LuckyGachaResult& result : results) {
        slots.push_back(result.index);
        m_prizes.push_back(result.rewards);
    }
    if (const ActivityInfo* wheel = m_activity.find())
        awaitUnnamed(splitToStringVector(wheel->basic.rewards, ","));
    m_light.start(slots);
}

void LuckyGachaTab::lightLucky(int lit) {
    for (int slot = 0; slot < RunningLight::kSlots; ++slot) {
        const std::string name = "lucky-node/l_" + std::to_string(slot);
        bindChildren(m_rootNode,
                     {showIf(name + "/normal", slot != lit), showIf(name + "/light", slot == lit)});
    }
}

void LuckyGachaTab::onArrived() {
    OverlapHint::showGetItems("", m_prizes.front());
    m_prizes.pop_front();
    m_isReady = m_prizes.empty();
    updateLuckyCenterLabel();
    updateBags(kNone);
}

}  // namespace Orvanta
