/*
 * Shows one trial stage and lets the player fight it or finish it at once for gold. init picks the
 * trial's rules and draws the stage name before loading the layout, since the layout's texts
 * already read the rules. showEntries then redraws the counts and the cool-down, at opening, on a
 * change of the record and after a finish for gold. Without a stage name the window still opens,
 * but the stage's texts stay as laid out and neither button starts a stage.
 */
#include "modes/pve/raid/SpecialRaidPreFightUI.h"

#include "battle/world/files/StageInfo.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/text/Label.h"
#include "player/money/Payment.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "record/GameRecord.h"
#include "stages/modes/TrialMode.h"

namespace Orvanta {

namespace {

const FollowsRecord<SpecialRaidPreFightUI> kFollows(&SpecialRaidPreFightUI::showEntries);

}  // namespace

bool SpecialRaidPreFightUI::init(bool isExp, int index) {
    m_mode = isExp ? &TrialMode::kExp : &TrialMode::kCoin;
    m_stageName = m_mode->drawStage(index);
    if (!initWithLayout("UI/GroupPveUI/SpRaidPrefightLayer.csb",
                        {
                            bind("fightBtn", m_fightButton),
                            bind("completeBtn", m_oneKeyButton),
                            bind("leftTimesInfoLabel", m_leftTimesLabel),
                            bind("enterCDNode", m_coolDown),
                            bind("enterCDNode/TimeText", m_timeLabel),
                            showText("enterCDNode/repairText", localized(m_mode->coolDownCaption)),
                            onTap("closeButton", [this] { closeIfOnTop(); }),
                            sizeButtonText("completeBtn", 35),
                            onTap("completeBtn", [this] { oneKeyDoneStage(); }),
                            labelledButton("fightBtn", "enter", ButtonWithLabel::ColorType::blue,
                                           [this] {
                                               audio_utils::playUISound("click");
                                               enterStage();
                                               finishGuideStep();
                                           }),
                        }))
        return false;
    showStage();
    showEntries();
    return true;
}

void SpecialRaidPreFightUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_fightButton, "guide_spStageFight", "spStageFight");
}

void SpecialRaidPreFightUI::showStage() {
    if (m_stageName.empty()) return;
    const SimpleInfo& stage =
        StageInfoConfigManager::getInstance()->getStageInfoByStageName(m_stageName)->simpleInfo;
    bindChildren(m_rootNode, {showText("stageTitleLabel", localized(stage.stageTitle)),
                              showText("stageDescLabel", localized(stage.stageDesc)),
                              showText("stageIntroLabel", localized(stage.stageType)),
                              showPicture("stageIcon", stage.bossIcon)});
}

void SpecialRaidPreFightUI::showEntries() {
    updateEnterTimesInfo();
    countToNextEntry();
}

void SpecialRaidPreFightUI::updateEnterTimesInfo() {
    using enum ButtonWithLabel::ColorType;
    const int left = m_mode->entriesLeft();
    const int most = m_mode->entriesPerDay();
    // The copper trial formats a plain count such as 2/3. The other trial takes a localized text,
    // chosen by whether an entry is left.
    const std::string count = m_mode->type == StageType::CoinRaid
                                  ? createStringFromFormat("%d/%d", left, most)
                                  : localized(left > 0 ? "id_green_ci_%d_%d" : "id_red_ci_%d_%d", left, most);
    m_leftTimesLabel->setString(localized("id_todayLeftTimes_%s", count));
    m_oneKeyButton->setImageAndCast(localized(m_mode->oneKeyText), CoinType::Gold,
                                    std::to_string(TrialMode::oneKeyCost()));
    m_oneKeyButton->setColorType(left > 0 ? gold : gray);
    // The colour does not block the tap, so enterStage has to check the cool-down and the entries
    // itself.
    m_fightButton->setColorType(left > 0 ? blue : gray);
}

void SpecialRaidPreFightUI::countToNextEntry() {
    // Takes off the second that endTime adds: ten seconds before the entry time the countdown
    // stands at 11 and the label shows 10. At 1 the label reads zero with the node still visible,
    // and at 0 the node hides.
    const auto showTimeLeft = [this](int seconds) {
        m_coolDown->setVisible(seconds > 0);
        m_timeLabel->setString(getCommonTimeStrHMSwithDot(std::max(seconds - 1, 0)));
    };
    // Its last second belongs to the cool-down.
    const auto endTime = [this] {
        return std::int64_t{GameRecord::getInstance()->*m_mode->nextEntryTime} + 1;
    };
    countDown(*this, endTime, showTimeLeft);
}

void SpecialRaidPreFightUI::enterStage() {
    if (m_stageName.empty()) return;
    // Zero still counts as cooling down, which matches the extra second of the countdown, and a
    // negative value lets the player on. This test comes before the one for entries, so its notice
    // wins when both stand in the way.
    if (m_mode->coolDownSeconds() >= 0) return showNotice(localized(m_mode->coolDownText));
    if (m_mode->checkEntryIsLeft()) m_mode->enter(m_stageName);
}

void SpecialRaidPreFightUI::oneKeyDoneStage() {
    // The callback holds a reference to the window, so the window outlives a close while the
    // finish is under way.
    if (!m_stageName.empty())
        m_mode->finishForGold(m_stageName, [window = RefPtr(this)] { window->showEntries(); });
}

}  // namespace Orvanta
