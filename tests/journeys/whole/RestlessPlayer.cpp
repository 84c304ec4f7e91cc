#include "journeys/whole/RestlessPlayer.h"

#include "app/title/LoadingCoverScene.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/events/EventDispatcher.h"
#include "features/equipment/tooltips/PassingTooltip.h"
#include "player/items/ItemBoxWithText.h"
#include "server/WebServers.h"
#include "server/pending/WaitingUploads.h"
#include "server/record/RecordWatch.h"
#include "server/record/deed.h"

namespace Orvanta {
namespace {

// A battle's story, its pause window, a result and the windows that open again behind it, one after another.
constexpr int kMostWaysOut = 60;
// Longer than the game waits for a silent server.
constexpr float kLongestWait = 100;
constexpr int kHoldingFinger = 2;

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
    if (hasWord(name, {"close", "back", "return", "exit", "cancel", "pause", "continue", "leave", "pack-up"}))
        return 0;
    if (hasWord(name, {"/ground", "ok", "confirm", "sure", "skip", "login", "start", "get"})) return 2;
    return ModuleUI::s_waitingStack.empty() ? kMostWaysOut : 6;
}

std::string nameOf(Node& node) {
    auto* labelled = Screen::findAround<ButtonWithLabel>(&node);
    if (!labelled) return Screen::describe(node);
    const std::vector<std::string> words = Screen::readAll(*labelled);
    return Screen::describe(*labelled) + (words.empty() ? "" : "/" + words.front());
}

std::string classOf(const Node& node) {
    const std::string description = Screen::describe(node);
    return description.substr(0, description.rfind(' ', description.find('/')));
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

}  // namespace

std::vector<RestlessPlayer::Spot> RestlessPlayer::findSpots() {
    std::vector<Spot> spots;
    for (Node* node : Screen::findAll({"what can be touched", isTouchable, Place::current()}))
        spots.push_back({nameOf(*node), Screen::middleOf(*node)});
    return spots;
}

bool RestlessPlayer::leadsOut(const Spot& spot) {
    return reluctanceFor(spot.name) == 0;
}

void RestlessPlayer::makeGesture() {
    if (declineQuitting()) return;
    holdOrLetGo();
    if (LoadingCoverScene::getCurrent()) {
        std::map<std::string, int> tries;
        tryWayOut(tries);
    } else if (director().events().getTextTarget() && happens(0.8)) {
        typeSomething();
    } else if (happens(0.03)) {
        note("back key");
        pressKey(KeyCode::escape);
    } else {
        touchSpot(chooseSpot());
    }
    pause();
    expectNoWindowTwice();
}

// As after two taps whose answers were still on the way. Two fingers may open one each.
void RestlessPlayer::expectNoWindowTwice() {
    const auto& windows = ModuleUI::s_waitingStack;
    if (!m_isHolding && windows.size() < 2 && !isWaiting()) m_hasUsedTwoFingers = false;
    if (m_hasUsedTwoFingers) return;
    const auto isCopy = [](const auto& one, const auto& other) {
        return typeid(*one) == typeid(*other) && Screen::readAll(*one) == Screen::readAll(*other);
    };
    if (const auto copy = std::ranges::adjacent_find(windows, isCopy); copy != windows.end())
        giveUp("There are two of " + classOf(**copy), Place::current());
}

void RestlessPlayer::expectNothingNewInTheRecord() {
    const PlayerDescription before = describePlayer();
    bool isTaken = false;
    WebServers::loadRecord([&](bool isOk) { isTaken = isOk; });
    waitUntil([&] { return isTaken; });
    EXPECT_EQ(describePlayer().lasting, before.lasting);
    EXPECT_EQ(describePlayer().ofTheDay.value, before.ofTheDay.value);
}

RestlessPlayer::Spot RestlessPlayer::chooseSpot() {
    const std::vector<Spot> spots = findSpots();
    if (spots.empty() || happens(0.1)) return {"anywhere", anyPoint()};
    // Buildings and lists lead deeper than a way out does.
    for (const Spot& spot : spots)
        m_touches.try_emplace(spot.name, spot.name.ends_with("Door")     ? -3
                                         : reluctanceFor(spot.name) == 0 ? 2
                                                                         : 0);
    return chooseLeastTouched({anyOf(spots), anyOf(spots), anyOf(spots), anyOf(spots)}, m_touches);
}

RestlessPlayer::Spot RestlessPlayer::chooseLeastTouched(const std::vector<Spot>& spots,
                                                        std::map<std::string, int>& touches) {
    const Spot spot = std::ranges::min(spots, {}, [&](const Spot& each) { return touches[each.name]; });
    ++touches[spot.name];
    return spot;
}

Vec2 RestlessPlayer::anyPoint() {
    const float x = m_chance() % static_cast<int>(kDesignSize.width);
    return Vec2(x, m_chance() % static_cast<int>(kDesignSize.height));
}

void RestlessPlayer::touchSpot(const Spot& spot) {
    note(spot.name);
    touchAt(spot.point);
    if (happens(0.08)) {
        const Spot other = chooseSpot();
        note("and " + other.name);
        m_hasUsedTwoFingers = true;
        touchAt(other.point, 1);
        if (happens(0.5)) pause();
        lift(1);
    }
    if (happens(0.1)) slideTo(anyPoint(), 0.2f);
    if (happens(0.05)) wait(1.2f);
    lift();
    if (!happens(0.15) || sees(localized("id_quitGame"))) return;
    note("again");
    touchAt(spot.point);
    lift();
}

void RestlessPlayer::holdOrLetGo() {
    if (m_isHolding && happens(0.3)) return letGo();
    if (m_isHolding || !happens(0.05)) return;
    const Spot spot = chooseSpot();
    note("holds " + spot.name);
    touchAt(spot.point, kHoldingFinger);
    m_isHolding = m_hasUsedTwoFingers = true;
}

void RestlessPlayer::letGo() {
    if (!std::exchange(m_isHolding, false)) return;
    note("lets go");
    lift(kHoldingFinger);
}

void RestlessPlayer::typeSomething() {
    const std::string text =
        anyOf(std::array{"Ayla", "7", "-1", "99999999999", " ", "[b]%s%n[/", "河边的小镇",
                         "a line that is far longer than any name could ever be"});
    note("types " + text);
    director().events().queueText(text);
    pressKey(KeyCode::enter);
}

void RestlessPlayer::pause() {
    wait(anyOf(std::array{0.0f, 0.0f, 0.1f, 0.2f, 0.4f, 0.4f, 0.6f, 1.0f}));
}

bool RestlessPlayer::declineQuitting() {
    ModuleUI* window = topWindow();
    if (!window || !window->isRunning() || Screen::findIn(*window, localized("id_quitGame")).empty())
        return false;
    note("stays");
    wait(0.5f);
    // Another finger may hold a hint over texts: nobody judges the screen now.
    if (Node* cancel = Screen::find(localized("Cancel"))) touchAt(Screen::middleOf(*cancel));
    lift();
    wait(1);
    return true;
}

void RestlessPlayer::goHome() {
    letGo();
    std::map<std::string, int> tries;
    for (int ways = 0;; ++ways) {
        waitForAnswers();
        if (isAtHome() && !isShown("pack-up-btn")) break;
        if (ways == kMostWaysOut) giveUp("No way leads to the town", Place::current());
        if (!declineQuitting() && !fightItOut()) tryWayOut(tries);
    }
    note("home");
    tap("addBtn2");
    waitUntil([] { return topWindow() && !isWaiting(); });
    tap("closeBtn");
    dragWorld(anyOf(std::array{-700.0f, -700.0f, -400.0f, 400.0f, 700.0f}));
}

// They open windows, as does the publisher's question after a back key, which waits for what goes to the
// server.
void RestlessPlayer::waitForAnswers() {
    // Longer than the game waits before it asks again.
    constexpr float kQuietTime = 1.2f;
    double lastAnswer = uptime();
    const auto isQuiet = [&] {
        if (isWaiting() || WaitingUploads::getInstance()->isUnderWay() ||
            RecordWatch::getInstance()->isAsking())
            lastAnswer = uptime();
        return uptime() - lastAnswer > kQuietTime;
    };
    waitUntil(isQuiet, kLongestWait);
}

// A raid and its like have no pause: the way out is their end.
bool RestlessPlayer::fightItOut() {
    constexpr float kLongestFight = 180;
    if (topWindow() || !isShown("autoFightBtn") || isShown("PauseBtn")) return false;
    note("fights it out");
    if (!isShown("autoFightLabel")) touchAt(Screen::middleOf(find("autoFightBtn")));
    lift();
    waitUntil([this] { return topWindow() || !isShown("autoFightBtn"); }, kLongestFight);
    return true;
}

// A tap on the ground closes a popup and goes on with a story.
void RestlessPlayer::tryWayOut(std::map<std::string, int>& tries) {
    std::vector<Spot> ways = findSpots();
    const std::string place = topWindow() ? classOf(*topWindow()) : "";
    ways.push_back({place + "/ground beside", {20, 320}});
    ways.push_back({place + "/ground amid", {568, 330}});
    std::ranges::shuffle(ways, m_chance);
    for (const Spot& way : ways) tries.try_emplace(way.name, reluctanceFor(way.name));
    const Spot way = chooseLeastTouched(ways, tries);
    note("out by " + way.name);
    touchAt(way.point);
    lift();
}

void RestlessPlayer::note(const std::string& deed) {
    log("The player: " + deed);
    if (const ModuleUI* window = topWindow()) m_placesSeen.insert(classOf(*window));
    if (ModuleUI::s_parentLayer) m_placesSeen.insert(classOf(*ModuleUI::s_parentLayer));
}

}  // namespace Orvanta
