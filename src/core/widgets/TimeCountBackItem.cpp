/*
 * Counts down with a chain of actions instead of a timer. showDigit runs a sequence that ends in
 * finishSecond, which tells the listener and has nextSecond show the following digit. m_remaining
 * holds the second on show and falls below 0 once the count is over.
 */
#include "core/widgets/TimeCountBackItem.h"

#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

std::string digitPicture(int digit) {
    return "UI/FailedRebornUI/Shibaiwd" + std::to_string(digit) + ".png";
}

}  // namespace

TimeCountBackItem* TimeCountBackItem::create(TickCallback tickCallback, float seconds) {
    return createObject<TimeCountBackItem>(std::move(tickCallback), seconds);
}

bool TimeCountBackItem::init(TickCallback tickCallback, float seconds) {
    m_digit = Sprite::create(digitPicture(0));
    if (!Node::init() || !m_digit) return false;
    m_tickCallback = std::move(tickCallback);
    m_startSeconds = seconds;
    m_remaining = static_cast<int>(seconds);
    addChild(m_digit, 1);
    // Lets the fade that showDigit runs on the item reach the digit, its child.
    setCascadeOpacityEnabled(true);
    setAllGlobalZOrder(kBattleUiZOrder);
    return true;
}

void TimeCountBackItem::beginCountBack(bool resume) {
    if (!resume) m_remaining = static_cast<int>(m_startSeconds);
    m_isCounting = true;
    nextSecond(true);
}

void TimeCountBackItem::stopCountback() {
    m_isCounting = false;
    m_digit->stopAllActions();
}

void TimeCountBackItem::nextSecond(bool showCurrent) {
    if (m_remaining < 0) return;
    if (!showCurrent) --m_remaining;
    // Only a skip past 0 goes beyond this line: the count stops and the listener hears 0.
    if (m_remaining >= 0) return showDigit(m_remaining);
    stopCountback();
    tick(0);
}

void TimeCountBackItem::showDigit(int digit) {
    m_digit->setPicture(digitPicture(digit));
    m_digit->setScale(1);
    m_digit->setOpacity(255);
    // After a skip the former digit's sequence may still run; left alone, it would finish a second
    // of its own.
    m_digit->stopAllActions();
    runAction(actions::fadeIn(0.3f));
    m_digit->runAction(actions::sequence({
        actions::scaleTo(0.33f, 0.54f),
        actions::scaleTo(0.1f, 0.61f),
        actions::delay(0.2f),
        actions::fadeOut(0.33f),
        actions::call([this] { finishSecond(); }),
    }));
}

// The listener may stop the count or begin it anew.
void TimeCountBackItem::finishSecond() {
    // The listener may remove the item, which must live until the last line here.
    const RefPtr<TimeCountBackItem> held(this);
    // The number is lowered before the listener runs, so a count it begins anew keeps its fresh
    // start value.
    if (m_tickCallback) tick(m_remaining--);
    if (m_isCounting) nextSecond(true);
}

void TimeCountBackItem::tick(int second) {
    if (const TickCallback callback = m_tickCallback) callback(this, static_cast<float>(second));
}

}  // namespace Orvanta
