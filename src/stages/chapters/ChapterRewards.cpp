#include "stages/chapters/ChapterRewards.h"

#include "battle/world/guide/GuideHelper.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ChildBinder.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardNotices.h"
#include "player/money/CurrencyReports.h"
#include "record/StageRecordManager.h"
#include "server/functions/WebServersCustom.h"
#include "stages/MainRoad.h"

namespace Orvanta {

namespace {

constexpr int kFirstSlot = 2;
constexpr std::size_t kSlots = 4;
constexpr BonusSource kChapterBonus = 5;

const std::vector<std::string>& rewardsOf(const SectionInfo& chapter, bool isHard) {
    return isHard ? chapter.totalHardRewards : chapter.totalRewards;
}

int stagesOfChapters(int count) {
    return StageInfoConfigManager::getInstance()->getTotalSectionStageCount(count);
}

int countProgress() {
    int progress = stagesOfChapters(newestChapter());
    if (const SectionInfo* chapter = findChapter(newestChapter())) {
        for (const auto& [name, stage] : chapter->stages)
            if (StageRecordManager::getInstance()->checkStageIsUnlock(name) && starsOfStage(name) > 0)
                ++progress;
    }
    return progress;
}

bool isRewardClaimed(int chapter) {
    return StageRecordManager::getInstance()->getSectionTotalRewardStatus(chapter)[isHardChosen()] != 0;
}

// Where more chapters pay than there are slots, those that have been claimed make room.
std::vector<int> listShownChapters() {
    std::vector<int> chapters;
    for (int chapter = 0; findChapter(chapter); ++chapter)
        if (!rewardsOf(*findChapter(chapter), isHardChosen()).empty()) chapters.push_back(chapter);
    while (chapters.size() > kSlots && isRewardClaimed(chapters.front())) chapters.erase(chapters.begin());
    if (chapters.size() > kSlots) chapters.resize(kSlots);
    return chapters;
}

bool isWonWhole(const SectionInfo& chapter) {
    return std::ranges::all_of(chapter.stages,
                               [](const auto& stage) { return starsOfStage(stage.first) > 0; });
}

void showReward(ItemBoxWithText& box, const std::string& reference, int stars) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const RewardDataInfo reward = config.getFormatRewardInfo(reference);
    const ItemDataInfo& item = *config.getItemDataByName(reward.ItemId);
    box.setVisible(true);
    box.setInnerNum(reward.RewardNum);
    box.setIconWithFile(item.SrcName);
    box.setColorLevelByRarity(item.Rarity);
    box.setStarNum(stars);
}

}  // namespace

void reportChapterRewards(const std::vector<std::string>& rewards) {
    audio_utils::playUISound("sign_specialGet");
    for (const std::string& reward : rewards)
        analyseRewardBonus(reward, kChapterBonus, "Get_SectionRewardCoin");
}

float ChapterRewards::percentOf(int progress, const std::vector<int>& chapters) {
    float filled = 0;
    int previous = 0;
    for (const int chapter : chapters) {
        const int goal = stagesOfChapters(chapter + 1);
        filled += std::clamp(static_cast<float>(progress - previous) / (goal - previous), 0.f, 1.f);
        previous = goal;
    }
    return 100 * filled / kSlots;
}

void ChapterRewards::refreshTotalChapRewards() {
    const int progress = countProgress();
    const std::vector<int> shown = listShownChapters();
    for (int slot = 0; slot < std::ssize(shown); ++slot) showSlot(kFirstSlot + slot, shown[slot], progress);
    ChildBinder(&m_panel).g<LoadingBar*>("total-bar")->setPercent(percentOf(progress, shown));
}

void ChapterRewards::showSlot(int slot, int chapter, int progress) {
    const SectionInfo& info = *findChapter(chapter);
    const bool isHard = isHardChosen();
    const std::vector<std::string>& rewards = rewardsOf(info, isHard);
    const bool isClaimed = isRewardClaimed(chapter);
    const bool isFinished = chapter < newestChapter() || isWonWhole(info) ||
                            progress >= StageInfoConfigManager::getInstance()->getTotalSectionStageCount();
    const bool isClaimable = isFinished && !isClaimed;

    const std::string number = std::to_string(slot);
    ChildBinder(&m_panel)
        .g<Label*>("cd" + number)
        ->setString(localized(info.uiName) + "\n" + localized("Award"));
    ChildBinder(&m_panel).g<Node*>("g-" + number + "-sprite")->setVisible(isClaimed);
    ChildBinder(&m_panel).g<Node*>("a-" + number + "-bg")->setVisible(isClaimable);
    auto* box = ChildBinder(&m_panel).g<ItemBoxWithText*>("t-" + number + "-ib");
    showReward(*box, rewards.front(), isHard ? info.totalHardRewardsStar : info.totalRewardsStar);
    box->m_touchCallback = [=, this](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (isClaimable && event == ItemBoxTouchEventType::clicked) claim(chapter);
        if (!isClaimable && event == ItemBoxTouchEventType::touchEnded)
            OverlapRewardsUI::showRewards(rewards);
    };
}

void ChapterRewards::claim(int chapter) {
    const bool isHard = isHardChosen();
    WebServersCustom::sendCustomMsg(
        "stage/claimSectionReward", ValueMap{{"index", chapter}, {"type", isHard ? "hard" : "normal"}},
        [=, this, scene = RefPtr(m_panel.getScene())](bool isOk, const Value&) {
            if (isOk) onClaimChapterRewardsSuccess(chapter, isHard);
        },
        false);
}

void ChapterRewards::onClaimChapterRewardsSuccess(int chapter, bool isHard) {
    const std::vector<std::string>& rewards = rewardsOf(*findChapter(chapter), isHard);
    showRewards(rewards);
    StageRecordManager& records = *StageRecordManager::getInstance();
    std::array<int, 2> status = records.getSectionTotalRewardStatus(chapter);
    status[isHard] = 1;
    records.setSectionTotalRewardStatus(chapter, status);
    refreshTotalChapRewards();
    m_guide.finishGuideStep();
    reportChapterRewards(rewards);
}

}  // namespace Orvanta
