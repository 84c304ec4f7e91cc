#include "journeys/whole/RestlessPlayer.h"

#include "app/title/LoadingCoverScene.h"
#include "config/LocaleManager.h"
#include "journeys/support/Windows.h"

namespace Orvanta {
namespace {

constexpr int kHoldingFinger = 2;

}  // namespace

void RestlessPlayer::makeGesture() {
    if (declineQuitting()) return;
    holdOrLetGo();
    if (LoadingCoverScene::getCurrent()) {
        std::map<std::string, int> tries;
        tryWayOut(tries);
    } else if (Director::instance().events().getTextTarget() && happens(0.8)) {
        typeSomething();
    } else if (happens(0.03)) {
        note("back key");
        journey().pressKey(KeyCode::escape);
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
        journey().giveUp("There are two of " + classOf(**copy), Place::current());
}

Spot RestlessPlayer::chooseSpot() {
    const std::vector<Spot> spots = findSpots();
    if (spots.empty() || happens(0.1)) return {"anywhere", anyPoint()};
    // Buildings and lists lead deeper than a way out does.
    for (const Spot& spot : spots)
        m_touches.try_emplace(spot.name, spot.name.ends_with("Door") ? -3 : leadsOut(spot) ? 2 : 0);
    return chooseLeastTouched({anyOf(spots), anyOf(spots), anyOf(spots), anyOf(spots)}, m_touches);
}

Vec2 RestlessPlayer::anyPoint() {
    const float x = draw(kDesignSize.width);
    return Vec2(x, draw(kDesignSize.height));
}

void RestlessPlayer::touchSpot(const Spot& spot) {
    note(spot.name);
    journey().touchAt(spot.point);
    if (happens(0.08)) {
        const Spot other = chooseSpot();
        note("and " + other.name);
        m_hasUsedTwoFingers = true;
        journey().touchAt(other.point, 1);
        if (happens(0.5)) pause();
        journey().lift(1);
    }
    if (happens(0.1)) journey().slideTo(anyPoint(), 0.2f);
    if (happens(0.05)) journey().wait(1.2f);
    journey().lift();
    if (!happens(0.15) || journey().sees(localized("id_quitGame"))) return;
    note("again");
    journey().touchAt(spot.point);
    journey().lift();
}

void RestlessPlayer::holdOrLetGo() {
    if (m_isHolding && happens(0.3)) return letGo();
    if (m_isHolding || !happens(0.05)) return;
    const Spot spot = chooseSpot();
    note("holds " + spot.name);
    journey().touchAt(spot.point, kHoldingFinger);
    m_isHolding = m_hasUsedTwoFingers = true;
}

void RestlessPlayer::letGo() {
    if (!std::exchange(m_isHolding, false)) return;
    note("lets go");
    journey().lift(kHoldingFinger);
}

void RestlessPlayer::typeSomething() {
    const std::string text =
        anyOf(std::array{"Ayla", "7", "-1", "99999999999", " ", "[b]%s%n[/", "河边的小镇",
                         "a line that is far longer than any name could ever be"});
    note("types " + text);
    Director::instance().events().queueText(text);
    journey().pressKey(KeyCode::enter);
}

void RestlessPlayer::pause() {
    journey().wait(anyOf(std::array{0.0f, 0.0f, 0.1f, 0.2f, 0.4f, 0.4f, 0.6f, 1.0f}));
}

void RestlessPlayer::note(const std::string& deed) {
    log("The player: " + deed);
    if (const ModuleUI* window = topWindow()) m_placesSeen.insert(classOf(*window));
    if (ModuleUI::s_parentLayer) m_placesSeen.insert(classOf(*ModuleUI::s_parentLayer));
}

void RestlessPlayer::goHome() {
    letGo();
    Orvanta::goHome();
}

}  // namespace Orvanta
