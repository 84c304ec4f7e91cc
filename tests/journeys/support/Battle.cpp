#include "journeys/support/Battle.h"

#include <filesystem>

#include "app/loading/LoadingUI.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "engine/audio/AudioEngine.h"
#include "engine/scene/Scene.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// Between the middles of two fighters, beyond half the enemy's width.
constexpr float kReach = 90;
constexpr Vec2 kEmptySky{568, 420};

Node* findNode(Node& root, const std::function<bool(Node&)>& matches) {
    if (matches(root)) return &root;
    for (Node* child : root.getChildren())
        if (Node* found = findNode(*child, matches)) return found;
    return nullptr;
}

const EntityObject* nearestEnemy(const GameWorld& world, float x) {
    const EntityObject* nearest = nullptr;
    for (const EntityObject* enemy : world.getEnemyObjSet()) {
        const bool isFoe =
            enemy->getCurCampType() == CampType::Enemy && enemy->getIsCanBeAttack() && !enemy->getIsTrap();
        if (!isFoe || !enemy->getIsFirstActivate() || !enemy->shouldCheckCollision()) continue;
        if (!nearest || std::abs(enemy->getPosition().x - x) < std::abs(nearest->getPosition().x - x))
            nearest = enemy;
    }
    return nearest;
}

// Near enough to strike it, and turned to it.
bool canStrike(const EntityObject& hero, const EntityObject& enemy) {
    const float dx = enemy.getPosition().x - hero.getPosition().x;
    return std::abs(dx) < kReach + enemy.getHitBox().size.width / 2 && hero.getCurFaceDir() == dirOf(dx);
}

const char* arrowFor(float dx) {
    return dx < 0 ? "leftArrow" : "rightArrow";
}

// Moves the finger to a control and keeps it down; an empty name lifts it.
void holdControl(const std::string& name) {
    std::string& held = journey().fightingHand.control;
    // A press that came while the hero was down, or that a drama has ended, is made again.
    const bool isIdle = isInBattle() && hero().isInStandByState();
    if (name == held && !isIdle) return;
    if (!std::exchange(held, "").empty()) journey().lift();
    if (name.empty() || !isInBattle()) return;
    Node* control = findNode(*battle().getOperateLayer(), [&](Node& node) { return node.getName() == name; });
    // A layout may lack it.
    if (!control) return;
    held = name;
    journey().touchAt(Screen::middleOf(*control));
}

// A walk ends where it leads to.
void goOn() {
    const EntityObject* enemy = nearestEnemy(world(), hero().getPosition().x);
    const bool isWalking = journey().fightingHand.control.ends_with("Arrow");
    if (isWalking && enemy && canStrike(hero(), *enemy)) restHands();
    journey().nextFrame();
}

void advanceDrama() {
    restHands();
    const auto isGuided = [](Node& node) {
        return node.isGlobalZOrderLocked() && node.getGlobalZOrder() > 2000;
    };
    Node* guided = findNode(*Director::instance().runningScene(), isGuided);
    // A building is raised, but its door is tapped.
    if (Node* door =
            guided ? findNode(*guided, [](Node& node) { return node.getName().ends_with("Door"); }) : nullptr)
        guided = door;
    if (const std::vector<Node*> answers = findAnswers(); !guided && !answers.empty())
        guided = answers.front();
    journey().touchAt(guided ? Screen::middleOf(*guided) : kEmptySky);
    journey().lift();
    journey().wait(0.1f);
}

void fellUntil(const EntitySet& (GameWorld::*side)() const, const std::function<bool()>& isSo) {
    constexpr float kLongestFight = 60;
    const auto fell = [&] {
        if (GameFrame::currentPlayer())
            for (EntityObject* fighter : (world().*side)())
                if (fighter->getCurHp() > 0) fighter->setCurHp(-1);
        return isSo();
    };
    journey().waitUntil(fell, kLongestFight);
}

}  // namespace

bool isDramaPlaying() {
    return DramaManager::getGlobalDramaManager()->isDramaPlaying();
}

bool isInBattle() {
    return GameFrame::currentPlayer() && battle().isRunning() && !LoadingUI::getInstance()->getParent();
}

bool hasHeard(const std::string& fileName) {
    return std::ranges::any_of(AudioEngine::instance().recentPlays(),
                               [&](const auto& play) { return play.path.ends_with(fileName); });
}

std::string playingDrama() {
    return isDramaPlaying()
               ? std::filesystem::path(DramaManager::getGlobalDramaManager()->getCurDramaName()).stem()
               : "";
}

std::vector<Node*> findAnswers() {
    std::vector<Node*> answers;
    // Each shares a node with its prefix.
    for (const char* prefix : {"Choose1:", "Choose2:"})
        if (const Node* label = Screen::find(localized(prefix)))
            answers.push_back(*std::next(label->getParent()->getChildren().begin()));
    return answers;
}

void enterStage(const std::string& stageName) {
    StageGlobalInfoManager& session = *StageGlobalInfoManager::renew();
    session.setRaidTmData(StageType::Normal);
    session.enterStage(stageName);
    waitForBattle();
}

void waitForBattle(Place place) {
    journey().waitUntil(isInBattle, 30, place);
}

void waitForTheStart() {
    journey().waitUntil([] { return isInBattle() && !Director::instance().isSceneChangePending(); }, 30);
    journey().wait(0.5f);
    journey().waitFor("AttackBtn");
}

void sitThroughDramas(Place place) {
    fightUntil([] { return !isDramaPlaying(); }, 60, place);
}

void walkTo(float x, Place place) {
    const auto wayLeft = [x] { return world().nearestTo(hero().getPositionX(), x) - hero().getPositionX(); };
    const float way = wayLeft();
    holdControl(arrowFor(way));
    const auto isThere = [&] { return !isInBattle() || isDramaPlaying() || wayLeft() * way <= 0; };
    journey().waitUntil(isThere, 30, place);
    restHands();
}

void fightUntil(const std::function<bool()>& isSo, float limit, Place place) {
    // A lesson may ask the server at each of its steps.
    constexpr int kMostAnswers = 10;
    const double end = now() + limit + kMostAnswers * readSetting("JOURNEY_ANSWERS", 0);
    for (; !isSo(); fightOneMoment())
        if (now() > end) journey().giveUp("the fight doesn't get there", place);
    restHands();
}

void fightToTheEnd(Place place) {
    const auto isOver = [] {
        return !GameFrame::s_pCurFrame || !battle().isRunning() || battle().getIsEnd();
    };
    fightUntil(isOver, 300, place);
}

void fightOneMoment() {
    FightingHand& hand = journey().fightingHand;
    if (now() < hand.nextLook && !isDramaPlaying() && isInBattle()) return goOn();
    hand.nextLook = now() + hand.reactionTime;
    if (isDramaPlaying()) {
        advanceDrama();
    } else if (!isInBattle() || !battle().getOperateLayer()->isShown() || world().getIsPause() ||
               hero().getIsDie()) {
        restHands();
    } else if (const EntityObject* enemy = nearestEnemy(world(), hero().getPosition().x)) {
        const float dx = enemy->getPosition().x - hero().getPosition().x;
        holdControl(canStrike(hero(), *enemy) ? "AttackBtn" : arrowFor(dx));
    } else {
        holdControl("rightArrow");
    }
    journey().nextFrame();
}

void restHands() {
    holdControl("");
}

void fellEnemiesUntil(const std::function<bool()>& isSo) {
    fellUntil(&GameWorld::getEnemyObjSet, isSo);
}

void fallUntil(const std::function<bool()>& isSo) {
    fellUntil(&GameWorld::getSelfObjSet, isSo);
}

int winUntilHint() {
    waitForTheStart();
    fellEnemiesUntil([] { return battle().getIsEnd(); });
    std::set<RefPtr<ModuleUI>> popups;
    const auto isHintShown = [&] {
        if (!topWindow<TeamLevelUpLayer>()) return static_cast<bool>(journey().sees("Touch anywhere"));
        popups.insert(topWindow());
        journey().tapAt({20, 320});
        return false;
    };
    journey().waitUntil(isHintShown, 30);
    journey().wait(1);
    journey().look("result");
    return static_cast<int>(popups.size());
}

void loseAndLeave() {
    fallUntil([] { return journey().isShown("tipsLabel"); });
    journey().wait(2);
    journey().look("defeat");
    journey().tapAt({100, 320});
}

void fallUntilTheBossResult() {
    fallUntil([] { return journey().isShown("BossLayer1"); });
    journey().wait(1);
}

void leaveResult() {
    journey().tapAt({600, 40});
}

}  // namespace Orvanta
