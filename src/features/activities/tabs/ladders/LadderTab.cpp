/*
 * Runs one tab for several activities whose steps are reached by a rising value or by the server's
 * status. init picks the activity's LadderKind from kKinds, and the other methods branch on its
 * fields instead of on the type. getChargeCount supplies the value, isComplete judges a step by
 * it, and both the look of a row and the right to claim follow from that answer. A new activity of
 * this sort needs an entry in kKinds, and code only if it differs in a way that no field covers.
 */
#include "features/activities/tabs/ladders/LadderTab.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/showChild.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "features/shop/shops/openChargeShop.h"
#include "record/GameRecord.h"

namespace Orvanta {

// Describes how one activity differs from the others. The fields with a default may be left out of
// an entry, which then names only what is special. Designated initializers must keep the order of
// declaration, so moving a field here means reordering the entries too.
struct LadderKind {
    enum class Time { none, dates, countdown };

    // For the analytics services.
    const char* name;
    // Both layouts are file names inside kFolder.
    const char* layout;
    const char* rowLayout;
    // With none, showHead leaves out the description as well as the time.
    Time time;
    // A row's target as a sentence; without one it is a number.
    const char* targetKey = nullptr;
    // Without one the value is the activity's progress.
    int (*getValue)() = nullptr;
    // Shown as money-sprite in the head and in each row. When null, the layout's own picture is
    // left alone.
    const char* coinPicture = nullptr;
    // For the rows' label, which may read no markup.
    const char* progress = kRichProgress;
    // When false, showHead hides charge-btn.
    bool hasChargeButton = false;
    // The server says which steps are reached, and rows show no progress.
    bool goesByStatus = false;
    // Reports claimed steps to the list as finished, and shows got-mask on their rows.
    bool sinksClaimed = false;
    bool hidesAttachInfo = false;
    // onClaimed then drops a refusal without showing its text.
    bool hidesRefusals = false;
};

namespace {

using enum LadderKind::Time;

constexpr char kFolder[] = "UI/ActivityUI/";
constexpr RewardSlots kSlots{.unknown = RewardSlots::Unknown::placeholder};

// Wraps the call on the GameRecord instance, since getValue is a plain function pointer and can't
// hold an object.
int countCharges() {
    return GameRecord::getInstance()->getServerUserChargeCount();
}

// Kinds without getValue, such as TotalItemsUsed, count by the activity's own progress. The gold
// and copper entries share their layouts and their name, and differ only in the coin picture.
const std::map<ActivityType, LadderKind> kKinds{
    {ActivityType::ChargeCount,
     {.name = "ChargeCountTab",
      .layout = "ChargeCountActivityTabNode.csb",
      .rowLayout = "ChargeCountItemPattern.csb",
      .time = none,
      .getValue = countCharges,
      .hasChargeButton = true}},
    {ActivityType::SingleCharge,
     {.name = "SingleChargeTab",
      .layout = "SingleChargeTabNode.csb",
      .rowLayout = "SingleChargeItemPattern.csb",
      .time = dates,
      .progress = kPlainProgress,
      .hasChargeButton = true,
      .goesByStatus = true}},
    {ActivityType::TotalCharge,
     {.name = "TotalChargeTab",
      .layout = "TotalChargeTabNode.csb",
      .rowLayout = "TotalChargeItemPattern.csb",
      .time = dates,
      .hasChargeButton = true}},
    {ActivityType::ChargeDays,
     {.name = "SerialDayChargeTab",
      .layout = "SerialChargeTabNode.csb",
      .rowLayout = "SerialChargeItemPattern.csb",
      .time = countdown,
      .targetKey = "id_total_day_charge_%d",
      .progress = kPlainProgress,
      .hasChargeButton = true}},
    {ActivityType::LevelRewards,
     {.name = "LevelRewardsTab",
      .layout = "LevelRewardsTabNode.csb",
      .rowLayout = "LevelRewardsItemPattern.csb",
      .time = countdown,
      .targetKey = "id_level_to%d",
      .getValue = GameRecord::getUserLevel,
      .sinksClaimed = true}},
    {ActivityType::TotalItemsUsed,
     {.name = "TotalUseItemTab",
      .layout = "TotalItemTabNode.csb",
      .rowLayout = "TotalItemItemPattern.csb",
      .time = countdown,
      .targetKey = "id_use_%dc",
      .hidesAttachInfo = true}},
    {ActivityType::TotalStagesPassed,
     {.name = "TotalPassStageTab",
      .layout = "TotalStageTabNode.csb",
      .rowLayout = "TotalStageItemPattern.csb",
      .time = countdown,
      .targetKey = "id_pass_normal_stage%d",
      .hidesAttachInfo = true,
      .hidesRefusals = true}},
    {ActivityType::TotalGoldSpent,
     {.name = "TotalCostTab",
      .layout = "TotalCostTabNode.csb",
      .rowLayout = "TotalCostItemPattern.csb",
      .time = dates,
      .coinPicture = "UI/Common/UI_Money2.png"}},
    {ActivityType::TotalCopperSpent,
     {.name = "TotalCostTab",
      .layout = "TotalCostTabNode.csb",
      .rowLayout = "TotalCostItemPattern.csb",
      .time = dates,
      .coinPicture = "UI/Common/UI_Money1.png"}},
};

}  // namespace

bool LadderTab::init(const ActivityInfo* activity) {
    // Must be set before anything else, since the layout's path already comes from it. A type
    // without an entry makes init fail.
    m_kind = findRecord(kKinds, activity->getType());
    ListView* list = nullptr;
    if (!m_kind ||
        !initWithLayout(activity, std::string(kFolder) + m_kind->layout, {bind("content-listview", list)}))
        return false;
    setName(m_kind->name);
    showHead();
    m_rows.fill(list, StepList::order(m_activity.stepCount()), StepList::kAllAtOnce,
                {.create = std::bind_front(&LadderTab::createRow, this),
                 .refresh = std::bind_front(&LadderTab::refreshRow, this),
                 .isFinished = [this](int step) {
                     return m_kind->sinksClaimed && m_activity.step(step).isClaimed();
                 }});
    return true;
}

// Charges and purchases happen while the tab is covered or hidden.
void LadderTab::refresh() {
    redraw({showNumber("count-label", getChargeCount())});
    updateData();
}

void LadderTab::showHead() {
    // Captures only this, because countDown takes it for texts that come after showHead has
    // returned.
    const auto showTime = [this](const std::string& text) {
        bindChildren(m_rootNode, {showText("activity-time-label", text)});
    };
    if (m_kind->time == dates) showTime(getActivityPeriodDesc(&*m_activity));
    // The period in dates is written once, while the countdown writes the label through the same
    // function.
    if (m_kind->time == countdown) countDown(showTime);
    std::vector head{showNumber("count-label", getChargeCount())};
    if (m_kind->time != none)
        head.push_back(showText("activity-desc-richlabel", localized(m_activity->basic.desc)));
    if (m_kind->coinPicture) head.push_back(showPicture("money-sprite", m_kind->coinPicture));
    if (m_kind->hasChargeButton)
        head.push_back(labelledButton("charge-btn", "Charge", ButtonWithLabel::ColorType::red,
                                      [this] { onChargeBtnClicked(); }));
    else
        showChild(*m_rootNode, "charge-btn", false);
    redraw(head);
}

// Builds the parts that stay the same. LevelRewards has a targetKey and writes a sentence to
// count-richlabel, while TotalCharge has none and writes the bare number to count-label.
Widget* LadderTab::createRow(int step) {
    const int target = m_activity.step(step).cntTarget;
    std::vector children{
        m_kind->targetKey ? showText("count-richlabel", localized(m_kind->targetKey, target))
                          : showNumber("count-label", target),
        showIf("rate-label", !m_kind->goesByStatus),
        kSlots.show(m_activity.step(step).rewardIds),
        onTap("get-btn", [this, step] { onBtnClicked(step); }),
    };
    if (m_kind->coinPicture) children.push_back(showPicture("money-sprite", m_kind->coinPicture));
    return StepList::loadRow(std::string(kFolder) + m_kind->rowLayout, children);
}

// For kinds that go by value just one of got, get and navto is visible, as isComplete turns down
// claimed steps. With a target of 100, a value of 60 shows navto, 100 shows get, and a claimed
// step shows got.
void LadderTab::refreshRow(Widget& row, int step) const {
    const bool isClaimed = m_activity.step(step).isClaimed();
    bindChildren(
        &row, {
                  showText("rate-label", describeProgress(getChargeCount(), m_activity.step(step).cntTarget,
                                                          m_kind->progress)),
                  showIf("get-btn/got", isClaimed),
                  showIf("get-btn/get", isComplete(step)),
                  showIf("get-btn/navto", !isClaimed && !isComplete(step)),
                  touchableIf("get-btn", isComplete(step)),
              });
    if (m_kind->sinksClaimed) bindChildren(&row, {showIf("got-mask", isClaimed)});
}

// Tells whether a step can be claimed now, so a claimed one is not complete. By value, reaching
// the target exactly is enough, and hasStep keeps an index outside the activity from counting as
// reached.
bool LadderTab::isComplete(int index) const {
    const ActivityExtraInfo& step = m_activity.step(index);
    if (m_kind->goesByStatus) return step.isCanbeClimed();
    return m_activity.hasStep(index) && !step.isClaimed() && getChargeCount() >= step.cntTarget;
}

// Gives whatever the kind measures, not just charges: the user level for LevelRewards, and
// basic.progress where no getValue is set.
int LadderTab::getChargeCount() const {
    return m_kind->getValue ? m_kind->getValue() : m_activity->basic.progress;
}

void LadderTab::onBtnClicked(int step) {
    // Judged again at the tap, as the value may have changed since the row was drawn.
    if (isComplete(step)) claim(step);
}

void LadderTab::onChargeBtnClicked() {
    openChargeShop(m_kind->name);
}

void LadderTab::onClaimed(int step, bool isOk, const std::string& text) {
    // Set here because a hidden refusal skips endClaim, and the tab must still accept the next
    // claim.
    m_isReady = true;
    if (isOk || !m_kind->hidesRefusals) endClaim(step, isOk, text);
    if (isOk) updateData();
}

bool LadderTab::isShowAttachInfo() const {
    return !m_kind->hidesAttachInfo;
}

}  // namespace Orvanta
