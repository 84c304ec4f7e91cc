#include "journeys/support/BattleJourney.h"

#include <filesystem>

#include "app/loading/LoadingUI.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "engine/audio/AudioEngine.h"
#include "engine/scene/Scene.h"
#include "stages/session/StageGlobalInfoManager.h"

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

// Of a drama's question. Each answer shares a node with its prefix.
Node* findFirstAnswer() {
    const Node* prefix = Screen::find(localized("Choose1:"));
    return prefix ? *std::next(prefix->getParent()->getChildren().begin()) : nullptr;
}

// Near enough to strike it, and turned to it.
bool canStrike(const EntityObject& hero, const EntityObject& enemy) {
    const float dx = enemy.getPosition().x - hero.getPosition().x;
    return std::abs(dx) < kReach + enemy.getHitBox().size.width / 2 && hero.getCurFaceDir() == dirOf(dx);
}

const char* arrowFor(float dx) {
    return dx < 0 ? "leftArrow" : "rightArrow";
}

}  // namespace

bool BattleJourney::isDramaPlaying() {
    return DramaManager::getGlobalDramaManager()->isDramaPlaying();
}

bool BattleJourney::isInBattle() {
    return GameFrame::currentPlayer() && battle().isRunning() && !LoadingUI::getInstance()->getParent();
}

bool BattleJourney::hasHeard(const std::string& fileName) {
    return std::ranges::any_of(AudioEngine::instance().recentPlays(),
                               [&](const auto& play) { return play.path.ends_with(fileName); });
}

std::string BattleJourney::playingDrama() {
    return isDramaPlaying()
               ? std::filesystem::path(DramaManager::getGlobalDramaManager()->getCurDramaName()).stem()
               : "";
}

void BattleJourney::enterStage(const std::string& stageName) {
    StageGlobalInfoManager& session = *StageGlobalInfoManager::renew();
    session.setRaidTmData(StageType::Normal);
    session.enterStage(stageName);
    waitForBattle();
}

void BattleJourney::waitForBattle(Place place) {
    waitUntil(isInBattle, 30, place);
}

void BattleJourney::sitThroughDramas(Place place) {
    fightUntil([] { return !isDramaPlaying(); }, 60, place);
}

void BattleJourney::walkTo(float x, Place place) {
    const auto wayLeft = [x] { return world().nearestTo(hero().getPositionX(), x) - hero().getPositionX(); };
    const float way = wayLeft();
    holdControl(arrowFor(way));
    waitUntil([&] { return !isInBattle() || isDramaPlaying() || wayLeft() * way <= 0; }, 30, place);
    holdControl("");
}

void BattleJourney::fightUntil(const Condition& isSo, float limit, Place place) {
    for (const double end = now() + limit; !isSo(); fightOneMoment())
        if (now() > end) giveUp("the fight doesn't get there", place);
    holdControl("");
}

void BattleJourney::fightToTheEnd(Place place) {
    const auto isOver = [] {
        return !GameFrame::s_pCurFrame || !battle().isRunning() || battle().getIsEnd();
    };
    fightUntil(isOver, 300, place);
}

void BattleJourney::fightOneMoment() {
    if (now() < m_nextLook && !isDramaPlaying() && isInBattle()) return goOn();
    m_nextLook = now() + m_reactionTime;
    if (isDramaPlaying()) {
        advanceDrama();
    } else if (!isInBattle() || !battle().getOperateLayer()->isShown() || world().getIsPause() ||
               hero().getIsDie()) {
        holdControl("");
    } else if (const EntityObject* enemy = nearestEnemy(world(), hero().getPosition().x)) {
        const float dx = enemy->getPosition().x - hero().getPosition().x;
        holdControl(canStrike(hero(), *enemy) ? "AttackBtn" : arrowFor(dx));
    } else {
        holdControl("rightArrow");
    }
    nextFrame();
}

// A walk ends where it leads to.
void BattleJourney::goOn() {
    const EntityObject* enemy = nearestEnemy(world(), hero().getPosition().x);
    if (m_heldControl.ends_with("Arrow") && enemy && canStrike(hero(), *enemy)) holdControl("");
    nextFrame();
}

void BattleJourney::advanceDrama() {
    holdControl("");
    const auto isGuided = [](Node& node) {
        return node.isGlobalZOrderLocked() && node.getGlobalZOrder() > 2000;
    };
    Node* guided = findNode(*director().runningScene(), isGuided);
    // A building is raised, but its door is tapped.
    if (Node* door =
            guided ? findNode(*guided, [](Node& node) { return node.getName().ends_with("Door"); }) : nullptr)
        guided = door;
    if (!guided) guided = findFirstAnswer();
    touchAt(guided ? Screen::middleOf(*guided) : kEmptySky);
    lift();
    wait(0.1f);
}

void BattleJourney::holdControl(const std::string& name) {
    // A press that came while the hero was down, or that a drama has ended, is made again.
    const bool isIdle = isInBattle() && hero().isInStandByState();
    if (name == m_heldControl && !isIdle) return;
    if (!std::exchange(m_heldControl, "").empty()) lift();
    if (name.empty() || !isInBattle()) return;
    Node* control = findNode(*battle().getOperateLayer(), [&](Node& node) { return node.getName() == name; });
    // A layout may lack it.
    if (!control) return;
    m_heldControl = name;
    touchAt(Screen::middleOf(*control));
}

}  // namespace Orvanta
