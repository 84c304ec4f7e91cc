/*
 * Plays the steps of a deed, adds a hasty second touch to the last one and gathers in `m_refusals`
 * what the server and the screen object to. `followHastily` arms `m_haste` just before the last
 * step, and a touch listener notes each lift in `m_liftedAt`. The next call of `nextFrame` finds
 * both and hands the point to `hurry`, which touches again. While `m_isReading` is set,
 * `nextFrame` also reads the notices and alerts on show, and `onReply` keeps answers other than
 * RET_OK.
 */
#include "journeys/deeds/HastyDoer.h"

#include "core/windows/AlertViewUI.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Scene.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {
namespace {

// Of the notices, as `CommonAlerts.cpp` has it.
constexpr float kNoticeZOrder = 3000;

// What notices say of deeds that are done.
constexpr std::array<std::string_view, 5> kNews{"You have a new friend.", "You have a new name.", "Armoury+1",
                                                "The entries are reset.",
                                                "You are no longer in the guild Otters."};

}  // namespace

void HastyDoer::followHastily(const std::vector<Step>& steps, Haste haste) {
    constexpr float kUntilAllIsTold = 5;
    constexpr int kFirst = -1000;
    m_refusals.clear();
    m_firstWindow = RefPtr(topWindow());
    m_isReading = true;
    const RefPtr<TouchListener> ear(TouchListener::create());
    ear->onTouchBegan = [](Touch*, Event*) { return true; };
    ear->onTouchEnded = [this](Touch* touch, Event*) { m_liftedAt = touch->getLocation(); };
    director().events().addListener(ear, kFirst);
    for (const Step& step : steps) {
        // Compared by address, so an earlier step that looks the same doesn't count as the last.
        // The spots are gathered before it acts, while its tap hasn't changed the window yet.
        if (&step == &steps.back()) {
            m_spots = findSpots();
            m_haste = haste;
        }
        step.act(*this);
    }
    // What ends by itself is watched by an impatient player.
    if (m_haste != Haste::none) hurry(Screen::middleOf(*director().runningScene()));
    wait(kUntilAllIsTold);
    director().events().removeListener(ear);
    m_isReading = false;
}

void HastyDoer::tapInPassing(const Vec2& point) {
    constexpr int kFinger = 0;
    for (const TouchPhase phase : {TouchPhase::began, TouchPhase::ended})
        director().events().queueTouch(kFinger, phase, director().worldToUI(point));
    director().events().deliverQueued();
}

void HastyDoer::hurry(const Vec2& point) {
    constexpr float kMoment = 0.2f;
    // Disarmed first: the tap below is noted in `m_liftedAt` too, and a haste still armed would
    // make `nextFrame` tap again and again.
    const Haste haste = std::exchange(m_haste, Haste::none);
    if (haste == Haste::nextFrame) nextFrame();
    if (haste == Haste::soon) wait(kMoment);
    if (haste == Haste::leave || haste == Haste::others) return tapSpots(point, haste == Haste::leave);
    tapInPassing(point);
}

// Not what does the same with another thing.
void HastyDoer::tapSpots(const Vec2& point, bool isLeaving) {
    const auto isAt = [&](const Spot& spot) { return spot.point.distance(point) < 1; };
    const auto tapped = std::ranges::find_if(m_spots, isAt);
    for (const Spot& spot : m_spots) {
        // With no spot within 1 of the point, `tapped` is the end and no name is left out.
        if (leadsOut(spot) != isLeaving || (tapped != m_spots.end() && spot.name == tapped->name)) continue;
        nextFrame();
        tapInPassing(spot.point);
    }
}

void HastyDoer::nextFrame() {
    // Taken and cleared, so a lift counts once. The second tap goes out before `Doer::nextFrame`,
    // which keeps `sameFrame` within the frame of the first.
    const auto liftedAt = std::exchange(m_liftedAt, std::nullopt);
    if (liftedAt && m_haste != Haste::none) hurry(*liftedAt);
    Doer::nextFrame();
    if (m_isReading && director().runningScene()) readTexts();
}

void HastyDoer::readTexts() {
    std::vector<std::string> texts;
    for (const auto& child : director().runningScene()->getChildren())
        if (child->getGlobalZOrder() == kNoticeZOrder)
            for (const std::string& text : Screen::readAll(*child)) texts.push_back(text);
    if (auto* alert = topWindow<AlertViewUI>(); alert && alert != m_firstWindow)
        for (const std::string& text : Screen::readAll(*alert)) texts.push_back("alert: " + text);
    // A text is read anew in each frame that shows it, and the set keeps it once. The prefix of an
    // alert's texts keeps them from matching `kNews`.
    for (const std::string& text : texts)
        if (std::ranges::count(kNews, text) == 0) m_refusals.insert(text);
}

void HastyDoer::onReply(const std::string& function, const std::string& code) {
    if (m_isReading && code != ReturnCodes::RET_OK) m_refusals.insert(function + " answers " + code);
}

}  // namespace Orvanta
