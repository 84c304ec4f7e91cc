#include "journeys/support/Player.h"

#include "engine/events/EventDispatcher.h"
#include "engine/render/ScreenCapture.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "journeys/support/InEnglish.h"
#include "journeys/support/Legibility.h"
#include "journeys/support/NewRecords.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/WebServerWaitUI.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// Longer than windows take to come and go, and than the guards against double taps.
constexpr float kGlance = 0.9f;
constexpr int kMostDrags = 60;
// Seconds, and how many in a row somebody may wait for who sees nothing of them.
const int kAnswerTime = readSetting("JOURNEY_ANSWERS", 0);
constexpr int kMostAnswers = 4;

std::string join(const std::vector<std::string>& texts, const std::string& between) {
    std::string all;
    for (const std::string& text : texts) all += (all.empty() ? "" : between) + text;
    return all;
}

std::vector<std::string> readScreen() {
    Scene* scene = Director::instance().runningScene();
    return scene ? Screen::readAll(*scene) : std::vector<std::string>();
}

// A key of the text table, or an id such as "Ore_1".
bool isKey(const std::string& text) {
    const auto isKeyLetter = [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_' || letter == '%';
    };
    if (text.find('_') != std::string::npos && std::ranges::all_of(text, isKeyLetter)) return true;
    return std::ranges::any_of(std::array{" id_", " LC_", " NetworkError_"}, [&](const char* start) {
        return (" " + text).find(start) != std::string::npos;
    });
}

bool isPressable(Node& node) {
    const auto* widget = dynamic_cast<Widget*>(&node);
    return widget && widget->isTouchEnabled();
}

// A widget must get the touch itself. Anything else is touched when no other window takes the finger.
bool isTouched(Node& node, const std::vector<Node*>& claimers) {
    const auto isOwn = [&](const Node* claimer) { return Screen::liesIn(claimer, &node); };
    if (std::ranges::any_of(claimers, isOwn)) return true;
    if (isPressable(node) || claimers.empty()) return false;
    return Screen::findAround<ModuleUI>(claimers.front()) == Screen::findAround<ModuleUI>(&node) &&
           std::ranges::any_of(claimers, [&](Node* claimer) {
               return Screen::liesIn(&node, claimer) ||
                      claimer->getGlobalZOrder() <= node.getGlobalZOrder() || isPressable(*claimer);
           });
}

}  // namespace

void Player::tap(const Target& target) {
    waitForRest(target);
    touch(target);
    lift();
    wait(kGlance);
    look(target.description);
}

void Player::tapHastily(const Target& target) {
    const bool isRepeated = std::exchange(m_hastyTarget, target.description) == target.description;
    Node* node = Screen::find(target);
    if (isRepeated && node && WebServerWaitUI::getUI()->getParent()) {
        touchAt(Screen::middleOf(*node));
    } else {
        touch(target);
    }
    lift();
}

void Player::tapAt(const Vec2& point) {
    touchAt(point);
    lift();
    wait(kGlance);
    look("tap");
}

void Player::hold(const Target& target, float seconds) {
    waitForRest(target);
    touch(target);
    wait(seconds);
    look(target.description);
    lift();
}

void Player::touch(const Target& target, int finger) {
    constexpr float kHesitation = 0.3f;
    float waited = 0;
    for (std::string obstacle; !(obstacle = tryTouch(target, finger)).empty(); wait(kHesitation))
        if ((waited += kHesitation) > kPatience)
            giveUp("Can't touch " + target.description + ": " + obstacle, target.place);
}

std::string Player::tryTouch(const Target& target, int finger) {
    const RefPtr<Node> node = Screen::find(target);
    if (!node) return "it is hidden or not there";
    if (!Screen::isInSight(*node)) return "it is outside the screen or its list";
    if (!director().events().areTouchesEnabled()) return "the scene is changing";
    sendTouch(finger, TouchPhase::began, Screen::middleOf(*node));
    const std::vector<Node*> claimers = director().events().getClaimers(finger);
    // Some buttons act when they are pressed, and a deed lets go of all fingers.
    const bool isLetGo = claimers.empty() && DeedQueue::isBusy();
    if (isTouched(*node, claimers) || !node->isRunning() || isLetGo) {
        nextFrame();
        return "";
    }
    const std::string taker = claimers.empty() ? "nothing" : Screen::describe(*claimers.front());
    sendTouch(finger, TouchPhase::cancelled, m_fingers[finger]);
    return taker + " takes the touch";
}

void Player::touchAt(const Vec2& point, int finger) {
    sendTouch(finger, TouchPhase::began, point);
    nextFrame();
}

void Player::slideTo(const Vec2& point, float seconds, int finger) {
    const Vec2 start = m_fingers[finger];
    const float frames = std::max(std::round(seconds / kJourneyFrame), 1.0f);
    for (float frame = 1; frame <= frames; ++frame) {
        sendTouch(finger, TouchPhase::moved, start + (point - start) * (frame / frames));
        nextFrame();
    }
}

void Player::lift(int finger) {
    sendTouch(finger, TouchPhase::ended, m_fingers[finger]);
    nextFrame();
}

void Player::sendTouch(int finger, TouchPhase phase, const Vec2& point) {
    m_fingers[finger] = point;
    director().events().queueTouch(finger, phase, director().worldToUI(point));
    director().events().deliverQueued();
}

void Player::drag(const Target& target, const Vec2& distance, float seconds) {
    waitForRest(target);
    touch(target);
    slideTo(m_fingers[0] + distance, seconds);
    lift();
    wait(kGlance);
    look("drag");
}

void Player::scrollTo(const Target& target) {
    Node* node = nullptr;
    passTime(kPatience, [&] { return (node = Screen::find(target)); });
    auto* list = node ? Screen::findAround<ScrollView>(node->getParent()) : nullptr;
    if (!list) giveUp(target.description + " lies in no list", target.place);
    scrollTo(target, Target(list, target.place));
}

void Player::scrollTo(const Target& target, const Target& list) {
    // The window may be built anew meanwhile.
    const RefPtr<ScrollView> view(&find<ScrollView>(list));
    const Vec2 reach(view->getContentSize().width * 0.4f, view->getContentSize().height * 0.4f);
    const bool isVertical = view->getDirection() != ScrollView::Direction::horizontal;
    for (int drags = 0; drags < kMostDrags; ++drags) {
        Node* node = Screen::find(target);
        if (node && Screen::isInSight(*node)) return look("scroll");
        const Vec2 way = node ? Screen::middleOf(*view) - Screen::middleOf(*node) : Vec2(-reach.x, reach.y);
        dragSlowly(*view, isVertical ? Vec2(0, std::copysign(reach.y, way.y))
                                     : Vec2(std::copysign(reach.x, way.x), 0));
    }
    giveUp("No scrolling shows " + target.description, target.place);
}

// The finger rests before it is lifted, so that the list doesn't glide on.
void Player::dragSlowly(Node& list, const Vec2& distance) {
    const Vec2 start = Screen::middleOf(list) - distance * 0.5f;
    touchAt(start);
    slideTo(start + distance, 0.2f);
    slideTo(start + distance, 0.3f);
    lift();
    wait(0.3f);
}

void Player::tapInWorld(const std::string& name) {
    constexpr float kNearTheMiddle = 300, kLongestDrag = 700;
    const auto isThere = [&] {
        return !Screen::findAll(name).empty() && director().events().areTouchesEnabled();
    };
    waitUntil(isThere, 30);
    wait(1);
    for (int drags = 0; drags < 5; ++drags) {
        const float way =
            director().getWinSize().width / 2 - Screen::middleOf(*Screen::findAll(name).at(0)).x;
        if (std::abs(way) < kNearTheMiddle) break;
        dragWorld(std::clamp(way, -kLongestDrag, kLongestDrag));
        wait(1);
    }
    look("hub");
    tap(name);
}

void Player::dragWorld(float distance) {
    const Vec2 from(distance < 0 ? 950 : 250, 140);
    touchAt(from);
    slideTo(from + Vec2(distance, 0), 0.3f);
    lift();
}

void Player::typeInto(const Target& field, const std::string& text) {
    tap(field);
    director().events().queueText(text);
    pressKey(KeyCode::enter);
    look("type");
}

void Player::pressKey(KeyCode code, float seconds) {
    director().events().queueKey(code, true);
    wait(std::max(seconds, kJourneyFrame));
    director().events().queueKey(code, false);
    nextFrame();
}

testing::AssertionResult Player::sees(const std::string& words) const {
    const std::string screen = join(readScreen(), " | ");
    const bool reads = withoutWordGaps(screen).find(withoutWordGaps(words)) != std::string::npos;
    return testing::AssertionResult(reads || isShown(textWith(words))) << "The screen reads: " << screen;
}

bool Player::isShown(const Target& target) const {
    Node* node = Screen::find(target);
    return node && Screen::isInSight(*node);
}

Reading Player::textOf(const Target& target) {
    Node& node = waitFor(target);
    const std::vector<std::string> texts = Screen::readAll(node);
    if (texts.size() != 1) return {join(texts, " "), {}};
    return {texts.front(), Screen::readingsOf(*Screen::findIn(node, texts.front()).back())};
}

int Player::numberOf(const Target& target) {
    const std::string text = textOf(target);
    const std::size_t digit = text.find_first_of("0123456789");
    if (digit == std::string::npos) giveUp(target.description + " shows no number: " + text, target.place);
    return std::stoi(text.substr(digit));
}

void Player::wait(float seconds) {
    if (!letRecordCome(seconds, [this] { nextFrame(); })) passTime(seconds, [] { return false; });
}

Node& Player::waitFor(const Target& target, float limit) {
    if (!passTime(limit + kMostAnswers * kAnswerTime, [&] { return isShown(target); }))
        giveUp(target.description + " doesn't come into sight", target.place);
    return *Screen::find(target);
}

void Player::waitUntil(const std::function<bool()>& isSo, float limit, Place place) {
    if (!passTime(limit + kMostAnswers * kAnswerTime, isSo)) giveUp("Waited in vain", place);
}

// On a slow line the player is as patient as the game.
bool Player::passTime(float limit, const std::function<bool()>& isSo) {
    for (long frames = std::lround(limit / kJourneyFrame); !isSo();) {
        if (frames <= 0) return false;
        if (kAnswerTime == 0 || WebServerWaitUI::getUI()->getRequestCount() == 0) --frames;
        nextFrame();
    }
    return true;
}

// What slides in is touched when it has arrived; what bobs for ever, after a second.
void Player::waitForRest(const Target& target) {
    std::optional<Vec2> last;
    passTime(kPatience, [&] { return isShown(target); });
    passTime(1, [&] {
        Node* node = Screen::find(target);
        return !node || std::exchange(last, Screen::middleOf(*node)) == Screen::middleOf(*node);
    });
}

void Player::look(const std::string& name) {
    for (const std::string& text : readScreen())
        if (isKey(text) && m_keysSeen.insert(text).second) ADD_FAILURE() << "A key shows: " << text;
    for (const auto& found : {Legibility::findMixedTexts(), Legibility::findCoveredTexts()})
        for (const std::string& collision : found)
            if (m_keysSeen.insert(collision).second) ADD_FAILURE() << collision;
    if (getPictureFolder()) savePicture(name);
}

const char* Player::getPictureFolder() {
    return std::getenv("JOURNEY_PICTURES");
}

void Player::savePicture(const std::string& name) {
    constexpr std::size_t kLongestName = 32;
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    const std::string number = std::to_string(100000 + ++m_pictureCount).substr(1);
    std::string file = std::string(test.name()) + "-" + number + "-" + name.substr(0, kLongestName);
    std::erase_if(file, [](unsigned char letter) { return !std::isalnum(letter) && letter != '-'; });
    std::filesystem::create_directories(getPictureFolder());
    captureScreen(std::string(getPictureFolder()) + "/" + file + ".png", nullptr);
    director().drawPicture();
}

bool Player::attempt(const std::function<void()>& act) {
    const bool isWithinAnother = std::exchange(m_isAttempting, true);
    bool isDone = true;
    try {
        act();
    } catch (const Hindrance& hindrance) {
        log("The player turns back: " + hindrance.why);
        isDone = false;
    }
    m_isAttempting = isWithinAnother;
    return isDone;
}

void Player::giveUp(const std::string& why, const Place& place) {
    if (m_isAttempting) throw Hindrance{why};
    if (getPictureFolder()) savePicture("failure");
    ModuleUI* window = topWindow();
    Node* front = window ? static_cast<Node*>(window) : director().runningScene();
    const std::string text =
        why + "\nOn top: " + (window ? Screen::describe(*window) : "no window") +
        "\nThere one can tap: " + (front ? join(Screen::listButtons(*front), ", ") : "nothing") +
        "\nThe screen reads: " + join(readScreen(), " | ");
    const int line = static_cast<int>(place.line());
    GTEST_MESSAGE_AT_(place.file_name(), line, text.c_str(), testing::TestPartResult::kFatalFailure);
    throw testing::AssertionException({testing::TestPartResult::kFatalFailure, place.file_name(), line, ""});
}

}  // namespace Orvanta
