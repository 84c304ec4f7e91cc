/*
 * Runs the panel with the current chapter's star count and its three chests, of which one is shown
 * at a time. A tap either claims a chest on the server or previews its rewards. A successful claim
 * is first written to the record, then the panel is redrawn from it, the chest springs open, and
 * half a second later the rewards appear and the next chest takes its place. Claimed states are
 * read from the record on each use, for the chapter and difficulty chosen at that moment.
 */
#include "stages/chapters/StarChests.h"

#include "battle/world/guide/GuideHelper.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/layout/showChild.h"
#include "engine/armature/Armature.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/LoadingBar.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "player/items/RewardNotices.h"
#include "record/StageRecordManager.h"
#include "server/functions/WebServersStages.h"
#include "server/transport/NetworkAlerts.h"
#include "stages/MainRoad.h"
#include "stages/chapters/ChapterRewards.h"

namespace Orvanta {

namespace {

constexpr int kChests = StarChests::kStarsNeeded.size();
constexpr char kOpening[] = "chestOpening";

int currentChapter() {
    return StageRecordManager::getInstance()->m_curSectionIdx;
}

// The hard chests follow the normal ones.
int slotOf(int chest) {
    // On hard, chest 1 has slot 3 + 1 = 4; on normal it has slot 1.
    return (isHardChosen() ? kChests : 0) + chest;
}

std::vector<std::string> rewardsOf(int chest) {
    // Ordered like the slots, three normal lists and then three hard ones, so slotOf() can index
    // it directly.
    constexpr std::array kLists{&SectionInfo::rewardIds1, &SectionInfo::rewardIds2, &SectionInfo::rewardIds3,
                                &SectionInfo::rewardIds4, &SectionInfo::rewardIds5, &SectionInfo::rewardIds6};
    const SectionInfo* chapter = findChapter(currentChapter());
    return chapter ? chapter->*kLists[slotOf(chest)] : std::vector<std::string>();
}

std::string buttonName(int chest) {
    return "box-" + std::to_string(chest + 1) + "-btn";
}

}  // namespace

StarChests::StarChests(Node& panel, GuideHelper& guide)
    : m_panel(panel),
      m_guide(guide),
      m_starLabel(richLabelIn(panel, {.fontSize = 28, .anchor = {0, 0.5f}, .position = {-100, -8}})) {
    // The handlers hold this object, so it has to live as long as the panel can be tapped.
    for (int chest = 0; chest < kChests; ++chest)
        bindChildren(&panel, {onTap(buttonName(chest), [this, chest] { onChestTapped(chest); })});
    guide.registerNodeToGuideMap(panel.getChildByName(buttonName(0)), "guide_sectionReward1",
                                 "sectionReward1");
}

int StarChests::countStars() {
    const SectionInfo* chapter = findChapter(currentChapter());
    if (!chapter) return 0;
    int stars = 0;
    // Without a chapter the count is 0, and so no chest is claimable.
    for (const auto& [name, stage] : chapter->stages) stars = clampedSum(stars, starsOfStage(name));
    return stars;
}

bool StarChests::hasCanGetChest() {
    for (int chest = 0; chest < kChests; ++chest)
        if (isClaimable(chest)) return true;
    return false;
}

bool StarChests::checkHasNewStarReward() {
    return countStars() > kStarsNeeded.back() && !isClaimed(kChests - 1);
}

void StarChests::refreshCurTotalStarLabel(int justClaimed) {
    showStars();
    int front = justClaimed;
    // The first unclaimed chest comes to the front; with the first two claimed it is the third,
    // whatever its state.
    if (front < 0) front = !isClaimed(0) ? 0 : !isClaimed(1) ? 1 : 2;
    for (int chest = 0; chest < kChests; ++chest) showChest(chest, chest == front);
    // This has to follow showChest(), which sets a claimed chest to its resting open pose and
    // would otherwise cut the opening movement short.
    if (justClaimed >= 0) springOpen(justClaimed);
}

bool StarChests::isClaimed(int chest) {
    return StageRecordManager::getInstance()->getSectionRewardStatus(currentChapter())[slotOf(chest)] >= 1;
}

void StarChests::showStars() {
    const SectionInfo* chapter = findChapter(currentChapter());
    const int stars = countStars();
    const int total = chapter ? kMaxStars * static_cast<int>(chapter->stages.size()) : 0;
    m_starLabel->setString(localized("id_gstar_%d_%d", stars, total));
    const ChildBinder children(&m_panel);
    children.g<Label*>("get-star-label")
        ->setString(localized("id_dzpx_%s", localized(std::to_string(currentChapter() + 1))));
    // 18 stars of 24 fill 75 percent. A chapter that is missing or has no stages gives a total of
    // 0, which must not be divided by.
    children.g<LoadingBar*>("bar")->setPercent(total > 0 ? 100.f * stars / total : 0);
    showChild(m_panel, "lightArm", false);
    if (auto* button = m_panel.getChild<Button>("btn")) button->loadTextureNormal("UI/Common/5.png");
}

void StarChests::showChest(int chest, bool isInFront) {
    const ChildBinder children(&m_panel);
    children.g<Node*>(buttonName(chest))->setVisible(isInFront);
    children.g<Node*>("light-" + std::to_string(chest + 1) + "-arm")
        ->setVisible(isInFront && isClaimable(chest));
    // Claimed is tested first, then claimable; what remains is a chest with too few stars, whose
    // movement is started to set its pose and then stopped.
    if (isClaimed(chest)) return playChest(chest, "OpenIdle");
    if (isClaimable(chest)) return playChest(chest, "Full");
    playChest(chest, "Idel");
    ChildBinder(&m_panel).g<Armature*>(buttonName(chest) + "/arm")->getAnimation()->stop();
}

void StarChests::playChest(int chest, const char* movement) {
    auto* armature = ChildBinder(&m_panel).g<Armature*>(buttonName(chest) + "/arm");
    // The movements are numbered from 2: chest 0 plays "Box2_Open", though its button is
    // "box-1-btn".
    armature->getAnimation()->play("Box" + std::to_string(chest + 2) + "_" + movement);
}

void StarChests::springOpen(int chest) {
    playChest(chest, "Open");
    // The rewards are fetched now, because the player may have changed chapter or difficulty when
    // the delay ends. The refresh without an argument then brings the next chest forward.
    const auto handOver = [this, rewards = rewardsOf(chest)](float) {
        showRewards(rewards);
        refreshCurTotalStarLabel();
    };
    m_panel.scheduleOnce(handOver, 0.5f, kOpening);
}

void StarChests::onChestTapped(int chest) {
    if (!m_tapLock.Lock(1000)) return;
    // Claimed chests and those still short of stars both fall through to the preview. A claim ends
    // the tutorial step later, when the server has answered.
    if (isClaimable(chest)) return claim(chest);
    audio_utils::playUISound("sign_specialGet");
    OverlapRewardsUI::showRewards(rewardsOf(chest));
    // A new chapter may have slid in under the tutorial's pointer.
    m_guide.finishGuideStep();
}

void StarChests::claim(int chest) {
    // Chapter and slot are fixed before the request, so the answer is booked where the claim was
    // made even if the player has moved on.
    const int chapter = currentChapter();
    const int slot = slotOf(chest);
    // Holding the scene keeps it, and this object which it owns, alive until the answer arrives.
    const RefPtr<Node> scene = m_panel.getScene();
    const auto take = [=, this, rewards = rewardsOf(chest)](bool isOk, const std::string& failure) {
        if (!isOk) {
            showNetworkAlert("", localized(failure), nullptr, false);
            // The tutorial goes on: the chest can be opened later.
            return m_guide.finishGuideStep();
        }
        StageRecordManager& records = *StageRecordManager::getInstance();
        // The status is stored for all six slots at once, so it is read, changed in one place and
        // written back. This comes before the refresh, which reads it, and happens even if the
        // scene has gone.
        std::array<int, 6> status = records.getSectionRewardStatus(chapter);
        status[slot] = 1;
        records.setSectionRewardStatus(chapter, status);
        reportChapterRewards(rewards);
        // Another scene, chapter or difficulty has no place for the opening movement, so the
        // rewards are shown at once.
        if (!scene->isRunning() || chapter != currentChapter() || slot != slotOf(chest))
            return showRewards(rewards);
        refreshCurTotalStarLabel(chest);
        m_guide.finishGuideStep();
    };
    WebServersStages::claimSectionStarRewards(chapter, slot, take);
}

}  // namespace Orvanta
