#include "journeys/support/WaysOut.h"

#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/events/EventDispatcher.h"
#include "features/equipment/tooltips/PassingTooltip.h"
#include "journeys/support/Battle.h"
#include "journeys/support/Chance.h"
#include "journeys/support/Windows.h"
#include "player/items/ItemBoxWithText.h"
#include "server/pending/WaitingUploads.h"
#include "server/record/RecordWatch.h"
#include "stages/session/CurrentStage.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

// A battle's story, its pause window, a result and the windows that open again behind it, one after another.
constexpr int kMostWaysOut = 60;
// Longer than the game waits for a silent server.
constexpr float kLongestWait = 100;

bool hasWord(std::string name, std::initializer_list<const char*> words) {
    name.erase(0, name.rfind('/'));
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return std::ranges::any_of(words, [&](const char* word) { return name.find(word) != std::string::npos; });
}

// How often all better ways are tried before this one.
int reluctanceFor(const std::string& name) {
    // The title screen's way back leads to other accounts.
    if (hasWord(name, {"cashback", "feedback", "target"}) || name.ends_with("ServerSelectNode/back-btn"))
        return kMostWaysOut;
    if (name.starts_with("answer/")) return 0;
    if (hasWord(name, {"close", "back", "return", "exit", "cancel", "pause", "continue", "leave", "pack-up"}))
        return 0;
    if (hasWord(name, {"/ground", "ok", "confirm", "sure", "skip", "login", "start", "get"})) return 2;
    // Who has no server chooses one.
    if (name.ends_with("ServerSelectNode/selBtn") ||
        name.ends_with("SelectLayer/itemListView/root-layout/touch-btn"))
        return 4;
    return ModuleUI::s_waitingStack.empty() ? kMostWaysOut : 6;
}

std::string nameOf(Node& node) {
    auto* labelled = Screen::findAround<ButtonWithLabel>(&node);
    if (!labelled) return Screen::describe(node);
    const std::vector<std::string> words = Screen::readAll(*labelled);
    return Screen::describe(*labelled) + (words.empty() ? "" : "/" + words.front());
}

// What lies in a window below the top one, or below all of them, hears nothing.
bool isCovered(Node& node) {
    if (ModuleUI::s_waitingStack.empty()) return false;
    ModuleUI* top = ModuleUI::s_waitingStack.back();
    if (Screen::liesIn(&node, top)) return false;
    return node.getGlobalZOrder() <= top->getGlobalZOrder();
}

bool isTouchable(Node& node) {
    const auto* widget = dynamic_cast<Widget*>(&node);
    const bool hears = widget ? widget->isTouchEnabled() : node.getName().ends_with("Door");
    return (hears || dynamic_cast<ItemBoxWithText*>(&node)) && Screen::isInSight(node) && !isCovered(node);
}

// It takes the next tap.
bool isTooltip(Node& node) {
    return dynamic_cast<PassingTooltip*>(&node);
}

bool isAtHome() {
    const MainTownScene* town = MainTownScene::getHost();
    return town && town->isRunning() && town->getPlayer() && ModuleUI::s_waitingStack.empty() &&
           !Director::instance().isSceneChangePending() &&
           !DramaManager::getGlobalDramaManager()->isDramaPlaying() &&
           Screen::findAll({"a tooltip", isTooltip, Place::current()}).empty();
}

void note(const std::string& deed) {
    log("The player: " + deed);
}

}  // namespace

std::vector<Spot> findSpots() {
    std::vector<Spot> spots;
    for (Node* node : Screen::findAll({"what can be touched", isTouchable, Place::current()}))
        spots.push_back({nameOf(*node), Screen::middleOf(*node)});
    for (Node* answer : findAnswers())
        if (!isCovered(*answer))
            spots.push_back({"answer/" + Screen::ownText(*answer), Screen::middleOf(*answer)});
    return spots;
}

bool leadsOut(const Spot& spot) {
    return reluctanceFor(spot.name) == 0;
}

Spot chooseLeastTouched(const std::vector<Spot>& spots, std::map<std::string, int>& touches) {
    const Spot spot = std::ranges::min(spots, {}, [&](const Spot& each) { return touches[each.name]; });
    ++touches[spot.name];
    return spot;
}

std::string classOf(const Node& node) {
    const std::string description = Screen::describe(node);
    return description.substr(0, description.rfind(' ', description.find('/')));
}

void findHome(const std::function<bool()>& takeOwnWay) {
    std::map<std::string, int> tries;
    for (int ways = 0;; ++ways) {
        waitForAnswers();
        if (isAtHome() && !journey().isShown("pack-up-btn")) return note("home");
        if (ways == kMostWaysOut) journey().giveUp("No way leads to the town", Place::current());
        if (declineQuitting() || (takeOwnWay && takeOwnWay()) || fightItOut()) continue;
        tryWayOut(tries);
    }
}

void goHome() {
    findHome();
    journey().tap("addBtn2");
    journey().waitUntil([] { return topWindow() && !isWaiting(); });
    journey().tap("closeBtn");
    journey().dragWorld(anyOf(std::array{-700.0f, -700.0f, -400.0f, 400.0f, 700.0f}));
}

// They open windows, as does the publisher's question after a back key, which waits for what goes to the
// server.
void waitForAnswers() {
    // Longer than the game waits before it asks again.
    constexpr float kQuietTime = 1.2f;
    double lastAnswer = uptime();
    const auto isQuiet = [&] {
        if (isWaiting() || WaitingUploads::getInstance()->isUnderWay() ||
            RecordWatch::getInstance()->isAsking())
            lastAnswer = uptime();
        return uptime() - lastAnswer > kQuietTime;
    };
    journey().waitUntil(isQuiet, kLongestWait);
}

bool declineQuitting() {
    ModuleUI* window = topWindow();
    if (!window || !window->isRunning() || Screen::findIn(*window, localized("id_quitGame")).empty())
        return false;
    note("stays");
    journey().wait(0.5f);
    // Another finger may hold a hint over texts: nobody judges the screen now.
    if (Node* cancel = Screen::find(localized("Cancel"))) journey().touchAt(Screen::middleOf(*cancel));
    journey().lift();
    journey().wait(1);
    return true;
}

// A raid and its like have no pause: the way out is their end.
bool fightItOut() {
    constexpr float kLongestFight = 700;
    const auto isOn = [] {
        return !topWindow() && isInBattle() && !isDramaPlaying() && !battle().getIsPreEnd() &&
               !currentMode().hasPause;
    };
    if (!isOn()) return false;
    note("fights it out");
    if (journey().isShown("autoFightBtn") && !journey().isShown("autoFightLabel"))
        journey().touchAt(Screen::middleOf(journey().find("autoFightBtn")));
    journey().lift();
    journey().waitUntil([isOn] { return !isOn(); }, kLongestFight);
    return true;
}

// A tap on the ground closes a popup and goes on with a story.
void tryWayOut(std::map<std::string, int>& tries) {
    std::vector<Spot> ways = findSpots();
    const std::string place = topWindow() ? classOf(*topWindow()) : "";
    ways.push_back({place + "/ground beside", {20, 320}});
    ways.push_back({place + "/ground amid", {568, 330}});
    std::ranges::shuffle(ways, journey().chance);
    for (const Spot& way : ways) tries.try_emplace(way.name, reluctanceFor(way.name));
    const Spot way = chooseLeastTouched(ways, tries);
    note("out by " + way.name);
    journey().touchAt(way.point);
    journey().lift();
}

}  // namespace Orvanta
