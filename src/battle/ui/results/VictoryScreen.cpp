/*
 * Runs the screen of a won stage in two steps. The constructor shows the reward panel with tasks,
 * stars and boxes, and already gives the copper and prepares the exits. A touch after the prompt,
 * or a timer in self-play, calls _showNextInfoUI, which changes to the level panel and starts the
 * experience bar. When the bar is done the exits are offered, and after them a guide drama may
 * start. Whether this is a first pass is read once at the start and decides the panel, prizes,
 * copper and experience.
 */
#include "battle/ui/results/VictoryScreen.h"

#include "app/start/ModeFlags.h"
#include "app/title/AntiAddictionUI.h"
#include "battle/ui/results/ResultLayer.h"
#include "battle/ui/results/RewardBoxes.h"
#include "battle/ui/results/TeamExpGain.h"
#include "battle/ui/results/WinExits.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/ResultDic.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/layout/TouchHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "engine/ui/ImageView.h"
#include "features/activities/missions/MissionCompleteHitView.h"
#include "features/characters/lists/RoleLevelInfoUI.h"
#include "player/money/CurrencyReports.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "stages/session/CurrentStage.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {

using namespace actions;

namespace {

constexpr char kGuideWinBack[] = "data/drama/guide_win_back.txt";
constexpr char kGuideWinContinue[] = "data/drama/guide_win_continue.txt";
// Shared by showStatistics and giveCopper, so that the copper looks like the other figures of the
// panel.
constexpr LabelLook kStatisticsLook{.fontSize = 32, .color = {140, 255, 0}, .anchor = {0, 0.5f}};

// The node is lifted and made transparent at once and stays so during the wait. `began` is called
// as the movement starts, not when it ends.
void sinkIn(Node& node, float wait, const std::function<void()>& began) {
    constexpr float kHeight = 50;
    constexpr float kTime = 0.5f;
    node.setVisible(true);
    node.setPositionY(node.getPositionY() + kHeight);
    node.setOpacity(0);
    node.runAction(
        sequence({delay(wait), spawn({fadeIn(kTime), moveBy(kTime, {0, -kHeight}), call(began)})}));
}

}  // namespace

VictoryScreen::VictoryScreen(ResultLayer& layer, Node& root, const ResultDic& result)
    : m_layer(layer),
      m_rootNode(root),
      m_stageName(stageSession().getStageName()),
      m_isFirstPass(stageSession().getIsFirstPass()) {
    // Holds for the life of this screen; the destructor takes it back.
    MissionCompleteHitView::s_standsAside = true;
    const ChildBinder children(&root);
    m_levelPanel = children.g<Node*>("levelNode");
    m_levelPanel->setVisible(false);
    // Both panels are hidden first, so that only the one chosen below is seen, whatever the layout
    // shows.
    for (const char* panel : {"rewardNode", "firstRewardNode"}) children.g<Node*>(panel)->setVisible(false);
    m_rewardPanel = children.g<Node*>(m_isFirstPass ? "firstRewardNode" : "rewardNode");
    m_rewardPanel->setVisible(true);
    children.g<Node*>("darkFrame")->runAction(fadeTo(1, 180));

    StageRecordInfo* record = StageRecordManager::getInstance()->getStageRecodeInfoByStageId(m_stageName);
    const int passLevel = record ? record->passLevel : result.passLevel;
    // The smaller number counts: a pass level of 3 with two of three tasks done gives two stars.
    // Without a record showTasks returns kMaxStars, and the pass level of the result stands alone.
    const int stars = std::min(showTasks(record), passLevel);
    showStars(stars);
    showStatistics(result);

    // One second for each star, so the prompt after three stars comes after three seconds.
    const float continueDelay = stars < 0 ? 0.5f : static_cast<float>(stars);
    runAfter(root, continueDelay, [this, passLevel] { showContinuePrompt(passLevel); });
    // Self-play goes on one second after the prompt is due and does not ask whether
    // m_readyToContinue is set.
    if (playsItself()) runAfter(root, continueDelay + 1, [this] { _showNextInfoUI(); });
    // The flag is set with the prompt and used up by one touch, so earlier and further touches do
    // nothing.
    hearTouches(root, [this] {
        if (std::exchange(m_readyToContinue, false)) _showNextInfoUI();
    });

    m_boxes = std::make_unique<RewardBoxes>(*m_rewardPanel);
    if (m_isFirstPass)
        m_boxes->_showFirstPassRewardUI(stage());
    else
        m_boxes->_showNormalRewardUI(stage(), stars);
    giveCopper();
    addExits(result.passLevel);

    AudioManager::getInstance()->playBgSound("stageSuccessed", true, true);
    root.setScale(0.1f);
    root.runAction(easeElasticOut(scaleTo(0.15f, 1), 0.8f));
}

VictoryScreen::~VictoryScreen() {
    MissionCompleteHitView::s_standsAside = false;
}

// Read from the current stage on every call, so that stage has to stay the current one while this
// screen is open.
const SimpleInfo& VictoryScreen::stage() const {
    return currentStageInfo().simpleInfo;
}

// Shows the tasks and returns how many are done. With no task to show it returns kMaxStars, which
// leaves the caller's star count unlimited by tasks.
int VictoryScreen::showTasks(StageRecordInfo* record) {
    int rows = 0;
    int done = 0;
    if (record) {
        for (auto& [id, task] : record->m_tasks) {
            // Tasks without a mission, and those beyond the last row, are neither shown nor
            // counted.
            if (!task.hasMission || rows == kMaxStars) continue;
            showTask(rows++, task.mission.getDesc(), task.isComplete);
            done += task.isComplete;
        }
    }
    return rows > 0 ? done : kMaxStars;
}

void VictoryScreen::showTask(int row, const std::string& text, bool isDone) {
    const ChildBinder children(m_rewardPanel);
    OrvantaRichLabel* label =
        richLabelIn(m_rewardPanel, "TaskLabel_" + std::to_string(row + 1),
                    {.fontSize = 28, .anchor = {0, 0.5f}, .maxWidth = 500, .align = TextAlign::start});
    auto* check = children.g<ImageView*>("crook" + std::to_string(row + 1));
    children.g<Node*>("taskBg")->setVisible(true);
    label->setString(text);
    // The layout's own picture stands for a finished task, so only an open one needs another.
    if (!isDone) check->loadTexture("UI/StageSuccessUI/Win_Star2.png");

    // The position is taken before sinkIn lifts the check mark, so the star appears where the mark
    // will come to rest. An open task gets no star.
    const auto sparkle = [isDone, check, place = check->getPosition()] {
        Armature* star = isDone ? loadArmature("UI/StageSuccessUI/Winstar.ExportJson", "Winstar") : nullptr;
        if (!star) return;
        star->setPosition(place);
        star->setScale(check->getScale());
        check->getParent()->addChild(star);
        playOnceAndRemove(*star, "Liandongstar");
    };
    // The marks follow each other by row, at 0, 0.5 and 1 second, while the texts all come in at
    // once.
    sinkIn(*check, 0.5f * static_cast<float>(row), sparkle);
    sinkIn(*label, 0, sparkle);
}

void VictoryScreen::showStars(int stars) {
    constexpr std::array kSounds{"Onestar", "Towstar", "Threestar"};
    // Zero or fewer stars share the animation and sound of one star. There are three sounds, so
    // the count must not go above 3.
    const int index = std::max(stars - 1, 0);
    ChildBinder(&m_rootNode).g<Armature*>("starNode/starArm")->getAnimation()->playWithIndex(index);
    audio_utils::playUISound(kSounds[index]);
}

void VictoryScreen::showStatistics(const ResultDic& result) {
    // The ratio is capped at 1 and the fraction cut off, so 0.456 becomes 45. A ratio of 0.004
    // would give 0, but the label below shows at least 1%.
    const int hpPercent = static_cast<int>(std::min(stageSession().m_hpRatioAtVictory, 1.0f) * 100);
    const std::pair<const char*, std::string> lines[]{
        {"TeamExpNumLabel", "10"},
        {"ComboNumlabel", std::to_string(result.maxCombo)},
        {"TimeValueLabel", localized("id_stage_useTime%d", static_cast<int>(result.useTime))},
        {"hpLessLabel", localized("%d%%", std::max(hpPercent, 1))},
    };
    for (const auto& [place, text] : lines) labelIn(m_levelPanel, place, kStatisticsLook)->setString(text);
}

void VictoryScreen::showContinuePrompt(int passLevel) {
    Node& place = *ChildBinder(m_rewardPanel).g<Node*>("continueNode");
    // The celebration sets m_readyToContinue itself at its end, so touches during it do not cut it
    // short.
    if (stageSession().getIsFirstThreeStarPass()) return celebrateThreeStars(place);
    m_readyToContinue = true;
    // With fewer stars a tip takes the place of the touch prompt; a touch continues all the same.
    if (passLevel < kMaxStars)
        return place.addChild(createOutlinedRichLabel(localized("id_first_threeStar_tip"), 30, 800));
    Label* prompt = createOutlinedLabel(localized("id_touch_anywhere"), 30);
    place.addChild(prompt);
    pulse(*prompt, 1);
}

// The first three stars of a stage bring a talent point.
void VictoryScreen::celebrateThreeStars(Node& place) {
    // Run at the end of the celebration, or at once when it cannot be played. It is the only step
    // here that lets a touch continue.
    const auto prompt = [this, &place] {
        Label* label = createOutlinedLabel(localized("id_touch_anywhere"), 30);
        place.addChild(label);
        label->setOpacity(0);
        label->runAction(repeatForever(sequence({fadeIn(1), fadeOut(1)})));
        m_readyToContinue = true;
    };
    Armature* banner = loadArmature("UI/Common/Map_Effect.csb", "Map_Effect");
    // Held by a reference, because it gets a parent only when the banner has ended. The banner's
    // callback carries a copy until then.
    const RefPtr<Armature> point = loadArmature("UI/TalentUI/Xue_Huode.csb", "Xue_Huode");
    if (!banner || !point) return prompt();

    setAllCOE(point);
    audio_utils::playUISound("treasureHit");
    place.addChild(banner);
    playOnceAndRemove(*banner, "Sanxingtonguan", [&place, point, prompt] {
        audio_utils::playUISound("Endaddtalent");
        place.addChild(point);
        // A plain pointer here: the callback belongs to this armature, and a counted reference in
        // it would make the armature hold itself.
        playToEnd(*point, "", [point = point.get(), prompt] {
            // The prompt follows two seconds after the animation has ended.
            point->runAction(sequence({delay(1.5f), fadeOut(0.5f), call(prompt)}));
        });
    });
}

void VictoryScreen::giveCopper() {
    // minmax puts the limits in order, so a pair given as 300 and 100 is still drawn between 100
    // and 300.
    const auto [least, most] = m_isFirstPass ? std::minmax(stage().firstCoinGetMin, stage().firstCoinGetMax)
                                             : std::minmax(stage().coinGetMin, stage().coinGetMax);
    const int copper = Random::between(least, most);
    // The record changes now, while the figure is written to a panel that is still hidden.
    RecordHelper::getInstance()->changeSilver(copper);
    labelIn(m_levelPanel, "killEnemyLabel", kStatisticsLook)->setString(std::to_string(copper));
    // A first pass on hard gives "Get_FirstHardStageCoin_" and a later one on normal
    // "Get_NormalStageCoin_", each followed by the record id.
    const std::string event = std::string("Get_") + (m_isFirstPass ? "First" : "") +
                              (isHardChosen() ? "Hard" : "Normal") + "StageCoin_" +
                              StageRecordManager::getInstance()->getRecordId(m_stageName);
    bonusCopper(event.c_str(), copper);
}

void VictoryScreen::addExits(int stars) {
    const WinReport report(stars, currentStageInfo().completeRewardInfo);
    // Created before the experience, whose finish callback uses it to offer the ways out.
    m_exits = std::make_unique<WinExits>(m_layer, *m_levelPanel, report, &m_layer);
    auto* bar = ChildBinder(m_levelPanel).g<RoleLevelInfoUI*>("levelInfo");
    m_experience = std::make_unique<TeamExpGain>(m_layer, *bar, stars,
                                                 [this] { m_exits->offer([this] { onExitsShown(); }); });
}

void VictoryScreen::_showNextInfoUI() {
    constexpr float kRise = 50;
    // The play-test driver's timer and a touch may both ask for it.
    if (m_levelPanel->isVisible()) return;
    // The level panel's visibility serves as the mark that this step was taken: the constructor
    // hides it, and it is shown below at once, before the fade has run.
    m_rewardPanel->setVisible(false);
    // Has to come before the experience is added, since it fills the bar with the character.
    m_experience->showCharacter();
    setAllCOE(m_levelPanel);
    m_levelPanel->setVisible(true);
    m_levelPanel->setOpacity(0);
    // Lowered by 50 first, so that the relative move upwards ends at the layout's position.
    m_levelPanel->setPositionY(m_levelPanel->getPositionY() - kRise);
    const auto addExperience = [this] {
        m_experience->add(m_isFirstPass ? stage().firstTeamExp : stage().teamExp);
    };
    // The experience is added after the half second of the entrance, so the bar begins to run when
    // the panel is fully in view.
    m_levelPanel->runAction(sequence({spawn({fadeIn(0.5f), moveBy(0.5f, {0, kRise})}), call(addExperience)}));
}

void VictoryScreen::onExitsShown() {
    checkAndShowGuide();
    checkAntiAddiction();
    // These are fixed values and not the result of the stage just won.
    FakeFighter::getInstance()->HandleFinishStage(ResultDic(true, 60, 1, 1, false, ""));
}

void VictoryScreen::checkAndShowGuide() {
    constexpr int kStageThatGoesOn = 11;
    const auto play = [this](const char* drama) {
        DramaManager& dramas = *DramaManager::getGlobalDramaManager();
        // The helper has to be set before the drama starts, so that it belongs to this layer.
        dramas.m_curGuideHelper = &m_layer;
        dramas.startPlayWorldDrama(drama);
    };
    // Comes before the other checks, so a whole-game run gets this drama after every win that
    // reaches the exits.
    if (playsWholeGame()) return play(kGuideWinBack);
    // Otherwise a drama is only for a first pass, and only while the guide drama is not done.
    if (isDebugMode || getIsGuideDramaDone() || playsTape() || !m_isFirstPass) return;

    // Used on normal only. With a parameter of 8, a highest unlocked index of 5 plays the way
    // back, 8 to 10 play nothing and 11 plays the way on. A parameter above 11 would make the
    // first case win for 11 too.
    const int reached = StageRecordManager::getInstance()->getMaxUnlockStageIdx();
    if (isHardChosen()) {
        if (m_stageName != "stage1") return;
        play(kGuideWinBack);
        // Kept in the record, so that it is known later that the drama of the first hard stage has
        // been started.
        GameRecord::getInstance()->setGuideStatus("guide_win_hard", true);
    } else if (static_cast<float>(reached) < getFormulaParam("needGuideWinBackMaxStageIdx", 8)) {
        play(kGuideWinBack);
    } else if (reached == kStageThatGoesOn) {
        play(kGuideWinContinue);
    }
}

}  // namespace Orvanta
