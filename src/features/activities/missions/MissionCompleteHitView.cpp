/*
 * Shows a banner for each completed mission, one after the other. showView starts a run unless one
 * is going on; each banner takes a title from MissionManager and, when it has faded out, starts
 * the next. s_isShowing covers the whole run, while m_state tells whether a single banner is still
 * at work. The run ends when no title waits, no scene is running or a banner can't be made.
 */
#include "features/activities/missions/MissionCompleteHitView.h"

#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "features/activities/missions/MissionManager.h"

namespace Orvanta {
namespace {

using namespace actions;

constexpr float kZOrder = 2500;
constexpr Size kIconArea{47, 47};

constexpr float kAsideX = 200;
constexpr float kAsideScale = 0.64f;

Sprite* addPicture(Node& ribbon, const char* file, float x) {
    Sprite* picture = Sprite::create(file);
    if (!picture) return nullptr;
    picture->setPosition(x, ribbon.getContentSize().height / 2);
    ribbon.addChild(picture);
    return picture;
}

OrvantaRichLabel* addTitle(Node& ribbon) {
    OrvantaRichLabel* title = TTFLabelHelper::createRichLabel("", 30, 800);
    title->setAnchorPoint({0.5f, 0.5f});
    title->setPosition(ribbon.getContentSize().width / 2 + 20, ribbon.getContentSize().height / 2);
    title->setDefaultFontColor({255, 255, 0});
    title->setDefaultOutLineSize(3);
    ribbon.addChild(title);
    return title;
}

}  // namespace

void MissionCompleteHitView::showView(const std::string& iconFile) {
    // During a run nothing is needed: the banners fetch waiting titles themselves, and keep the
    // icon the run began with.
    if (!s_isShowing) runViewAction(iconFile);
}

void MissionCompleteHitView::runViewAction(const std::string& iconFile) {
    MissionManager& missions = *MissionManager::getInstance();
    const Scene* scene = Director::instance().runningScene();
    MissionCompleteHitView* banner =
        missions.hasNextHit() && scene && scene->isRunning() ? create() : nullptr;
    s_isShowing = banner != nullptr;
    if (!banner) return;
    // Nothing here removes the title, so the run relies on getFrontHit to take it out.
    banner->setString(missions.getFrontHit());
    banner->setIcon(iconFile);
    banner->startAction([iconFile] { runViewAction(iconFile); });
}

bool MissionCompleteHitView::init() {
    Sprite* ribbon = Sprite::create("UI/AchievementUI/banner.png");
    if (!Layer::init() || !ribbon) return false;
    setName("missionBanner");
    addChild(ribbon);
    m_light = addPicture(*ribbon, "UI/AchievementUI/banner_light.png", 80);
    m_icon = addPicture(*ribbon, "UI/AchievementUI/cup.png", 77);
    m_title = addTitle(*ribbon);
    m_stamp = addPicture(*ribbon, "UI/AchievementUI/Wancheng.png", 450);
    if (!m_light || !m_icon || !m_stamp) return false;
    scaleToFit(m_icon, m_icon->getContentSize(), kIconArea);
    // Large and hidden until popStamp shrinks it to its normal size.
    m_stamp->setScale(3);
    m_stamp->setVisible(false);
    return true;
}

// A scene that was kept brings it back.
void MissionCompleteHitView::onEnter() {
    Layer::onEnter();
    // onExit stopped the actions, among them the one that would have removed the banner, so it is
    // removed now.
    if (m_state == State::over) runAction(removeSelf());
}

// Its scene goes before it has faded out: the run ends, and the other titles wait for the next one.
void MissionCompleteHitView::onExit() {
    // After a normal end the state is already over, and s_isShowing is left alone: by then it
    // belongs to the next banner.
    if (std::exchange(m_state, State::over) == State::showing) {
        s_isShowing = false;
        stopAllActions();
        setVisible(false);
    }
    Layer::onExit();
}

void MissionCompleteHitView::setString(const std::string& title) {
    m_title->setString(title, true);
}

void MissionCompleteHitView::setIcon(const std::string& file) {
    // Without a file the cup from init stays.
    if (file.empty()) return;
    m_icon->setPicture(file);
    scaleToFit(m_icon, m_icon->getContentSize(), kIconArea);
}

void MissionCompleteHitView::startAction(const std::function<void()>& done) {
    const Size screen = Director::instance().getWinSize();
    Director::instance().runningScene()->addChild(this);
    m_state = State::showing;
    setPosition(screen.width / 2, screen.height + 100);
    setAllGlobalZOrder(kZOrder);
    setAllCOE(this);

    // Must run before removeSelf: leaving the scene while still showing would make onExit stop the
    // actions, and the next title would never start.
    const auto end = [this, done] {
        m_state = State::over;
        done();
    };
    const auto makeWay = [this] {
        // Read after the first second, not at the start. Only x changes, so the slide down is the
        // same either way.
        if (!s_standsAside) return;
        setAnchorPoint({0, 0});
        setScale(kAsideScale);
        setPositionX(kAsideX);
    };
    // On a screen 720 high the banner waits at 820 and slides to 665; the stamp follows after 1.2
    // seconds.
    runAction(sequence({delay(1), call(makeWay), moveBy(0.2f, {0, -155}), call([this] { popStamp(); })}));
    // Runs beside the first sequence and ends at 3 seconds, well after the stamp has settled.
    runAction(sequence({delay(2.5f), fadeOut(0.5f), call(end), removeSelf()}));
    m_light->runAction(repeatForever(rotateBy(2, -360)));
}

void MissionCompleteHitView::popStamp() {
    audio_utils::playUISound("missionComplete");
    m_stamp->setVisible(true);
    // Has to start transparent for the fade-in; the shrinking from 3 to 1 takes half as long as
    // the fade.
    m_stamp->setOpacity(0);
    m_stamp->runAction(spawn({fadeIn(0.4f), scaleTo(0.2f, 1)}));
}

}  // namespace Orvanta
