/*
 * Shows two fighters with a bar each while a team raid loads, and swallows touches meanwhile. The
 * constructor builds the screen through init, setInfo fills in both sides, and startAction resets
 * the bars and schedules update. The loader reports through setIsComplete, which stores the state;
 * update reads it on the next frame, moves the bars or takes the screen away. The bars themselves
 * hold the percentages from frame to frame.
 */
#include "app/loading/TeamRaidLoadingUI.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/scene/ColorLayer.h"
#include "engine/text/TextNode.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/LoadingBar.h"
#include "features/activities/titles/TitleMgr.h"
#include "record/GameRecord.h"
#include "record/types/RaidTeammateData.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

constexpr const char* kLayout = "UI/GroupPveUI/GroupPipeiLayer1.csb";
constexpr float kZOrder = 2000;
constexpr float kStartedZOrder = 1500;
constexpr float kFull = 100;

// One side of the screen.
struct Fighter {
    const CharacterData* character;
    int level;
    std::string name;
    std::string title;
};

void showText(const Node* root, const std::string& name, const std::string& text) {
    if (auto* label = root->getChild<TextNode>(name)) label->setString(text);
}

// Both sides share the layout's names but for the ending: "" for the player, "_0" for the
// teammate. The title labels don't follow this pattern, so their names come whole. Without a
// character or its info the icon keeps the layout's picture.
void showFighter(const Node* root, const Fighter& fighter, const std::string& nameEnd,
                 const char* titleName) {
    const CharacterEntInfo* info =
        fighter.character
            ? ConfigDataManager::getInstance()->getCharacterEntInfoById(fighter.character->m_infoId)
            : nullptr;
    if (auto* icon = root->getChild<ImageView>("charIcon" + nameEnd); icon && info)
        icon->loadTexture(info->visual.HeadIcon);
    showText(root, "levelText" + nameEnd, localized("Lv%d", fighter.level));
    showText(root, "nameText" + nameEnd, getNoname(fighter.name));
    showText(root, titleName, fighter.title);
}

// Grows a bar a little, but to no more than 1.2 times the other. With factor 1.005, 50 beside 60
// becomes 50.25, while 50 beside 40 drops to 48. Beyond 100 it ends at 100.
float nudged(float percent, float factor, float other) {
    const float value = std::min(percent * factor, other * 1.2f);
    return value < 0 || value > kFull ? kFull : value;
}

}  // namespace

TeamRaidLoadingUI::TeamRaidLoadingUI() {
    TeamRaidLoadingUI::init();
}

TeamRaidLoadingUI::~TeamRaidLoadingUI() {
    ArmatureDataManager::instance().removeFile(kLayout);
}

bool TeamRaidLoadingUI::init() {
    // Added before the layout so that it lies behind it.
    addChild(ColorLayer::create(Color4B(0, 0, 0)));
    m_rootNode = layout_loader::load(kLayout);
    if (!m_rootNode) return false;
    addChild(m_rootNode);
    bindChildren(m_rootNode, {
                                 bind("selfLoadingBar", m_ownBar),
                                 bind("oppLoadingBar", m_teammateBar),
                                 bind("LoadingNumberText", m_ownLabel),
                                 bind("LoadingNumberText1", m_teammateLabel),
                             });
    showText(m_rootNode, "duQuText", localized("id_teamRaid_loadingTip"));
    turnSpinner();
    // Comes after the children are added, so that they are there to get the order too.
    setAllGlobalZOrder(kZOrder);

    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->setHearsWhileHidden(true);
    // Returning true claims the touch; together with swallowing, this keeps it from what lies
    // below the screen.
    listener->onTouchBegan = [](Touch*, Event*) { return true; };
    events().addListener(listener, this);
    return true;
}

void TeamRaidLoadingUI::turnSpinner() {
    constexpr int kTag = 1;
    Node* spinner = m_rootNode->getChildByName("Juflower");
    if (!spinner) return;
    // Both init and startAction come here. Without the stop a second endless rotation would join
    // the first and the spinner would turn faster than once in two seconds.
    spinner->stopActionByTag(kTag);
    spinner->runAction(actions::repeatForever(actions::rotateBy(2, 360)))->setTag(kTag);
}

void TeamRaidLoadingUI::setInfo() {
    GameRecord* record = GameRecord::getInstance();
    const RaidTeammateData teammate = StageGlobalInfoManager::ensure()->getRaidTmData();
    // Refers into the local copy above, so the pointer to it is good only within this method;
    // showFighter doesn't keep it.
    const CharacterData& character = teammate.charData.charData;
    showFighter(m_rootNode,
                {record->getCurRoleData(StageType::TeamRaid, 0), GameRecord::getUserLevel(),
                 record->getPlayerName(), TitleMgr::getInstance()->GetActivedTitleName()},
                "", "selfTitle");
    showFighter(m_rootNode, {&character, character.m_saveLevel, teammate.name, teammate.charData.curTitle},
                "_0", "oppTitle");
}

void TeamRaidLoadingUI::startAction() {
    // update never lets a bar start below its present percentage, so the bars of an earlier run
    // must go back to 0 first.
    showPercents(0, 0);
    turnSpinner();
    setAllGlobalZOrder(kStartedZOrder);
    m_isComplete = false;
    m_progress = 0;
    scheduleUpdate();
}

// Progress is a fraction: 0.5 stands for 50 percent. The call that reports completion only notes
// it and leaves the removal to update; a further call after that removes the screen at once.
void TeamRaidLoadingUI::setIsComplete(bool isComplete, float progress, float) {
    if (m_isComplete) {
        removeFromParent();
        return runRemoveCallbacks();
    }
    m_isComplete = isComplete;
    m_progress = progress;
}

// The teammate loads nothing here: the two bars only keep near each other.
void TeamRaidLoadingUI::update(float) {
    constexpr float kSlow = 1.005f;
    if (m_isComplete) return removeThisFromParent();
    // A bar may run ahead of the real progress but is lifted when it lags: at progress 0.5, a bar
    // at 48 counts as 50.
    const float own = std::max(m_progress * kFull, m_ownBar->getPercent());
    const float teammate = std::max(m_progress * kFull, m_teammateBar->getPercent());
    // One bar, drawn at random, is nudged in each frame, so the two advance unevenly. Both stay at
    // 0 until some progress is reported, as 0 times the factor is 0.
    if (Random::between(0, 1) == 0) {
        showPercents(nudged(own, kSlow, teammate), teammate);
    } else {
        showPercents(own, nudged(teammate, kSlow, own));
    }
}

void TeamRaidLoadingUI::showPercents(float own, float teammate) {
    m_ownBar->setPercent(own);
    m_teammateBar->setPercent(teammate);
    // The fraction is cut off, not rounded: 99.9 shows as 99%.
    m_ownLabel->setString(std::to_string(static_cast<int>(own)) + "%");
    m_teammateLabel->setString(std::to_string(static_cast<int>(teammate)) + "%");
}

void TeamRaidLoadingUI::removeThisFromParent() {
    // Updates stop first, so that no later frame removes the screen again. The bars are still set
    // after the removal, so this object must outlive it.
    unscheduleUpdate();
    removeFromParent();
    runRemoveCallbacks();
    showPercents(kFull, kFull);
    finishLoading();
}

}  // namespace Orvanta
