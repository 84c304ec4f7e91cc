/*
 * Draws hit points with two loading bars over a background. Normally the second bar jumps to the
 * new value and the first slides after it. For a boss the two take turns to stand for any number
 * of bars: subHpIdx refills the emptied one and goes on with the other. Values for a bar whose
 * turn hasn't come wait in m_pendingHp until onBarMoved takes them out. The index starts at -1, so
 * it has to be set before a boss's animated setHp can move bar 0 or a higher one.
 */
#include "core/widgets/HpStrip.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/showChild.h"
#include "core/widgets/LoadingBarWithAction.h"
#include "engine/actions/Actions.h"
#include "engine/ui/ImageView.h"

namespace Orvanta {
namespace {

const Vec2 kMiddle(0.5f, 0.5f);

// 50 of 200 gives 25. A maximum of 0 gives 0 in place of a division by zero.
float percentOf(int hp, int maxHp) {
    return maxHp == 0 ? 0 : static_cast<float>(hp) / static_cast<float>(maxHp) * 100;
}

// Rounded up, in whole numbers: fractions would make 61 % of 120 from 200.
int shownPercentOf(int hp, int maxHp) {
    // 1 of 200 is (100 + 199) / 200 = 1, so a fighter with any hit points left doesn't show 0 %.
    // The 64 bits keep hp * 100 from overflowing above some 21 million.
    if (hp <= 0 || maxHp <= 0) return 0;
    return static_cast<int>((std::int64_t{hp} * 100 + maxHp - 1) / maxHp);
}

}  // namespace

HpStrip* HpStrip::create(const std::string& bgFile, const std::string& firstBarFile,
                         const std::string& secondBarFile, const Look& look) {
    HpStrip* strip = autoreleased(new HpStrip);
    // Set before initBoss, because place reads it for nearly every part.
    strip->m_look = look;
    strip->initBoss(bgFile, firstBarFile, secondBarFile);
    return strip;
}

// This strip gets no labels, so writesHp is false and no hit points are written on it.
HpStrip* HpStrip::createNormal(const std::string& bgFile, const std::string& firstBarFile,
                               const std::string& secondBarFile) {
    HpStrip* strip = autoreleased(new HpStrip);
    strip->initNormal(bgFile, firstBarFile, secondBarFile);
    return strip;
}

bool HpStrip::initNormal(const std::string& bgFile, const std::string& firstBarFile,
                         const std::string& secondBarFile) {
    if (!Layer::init()) return false;
    addBars(bgFile, firstBarFile, secondBarFile);
    setContentSize(m_bgImage->getContentSize());
    return true;
}

bool HpStrip::initBoss(const std::string& bgFile, const std::string& firstBarFile,
                       const std::string& secondBarFile) {
    if (!Layer::init()) return false;
    addPicture("UI/FightUI/UI_Bossh5.png", place({296, -13}, 326), -1);
    m_vsIcon = addPicture("UI/FightUI/UI_Vs.png", {-226, 0}, 8);
    m_vsIcon->setScale(0.9f);
    m_vsIcon->setVisible(false);
    m_headIcon = addPicture("", place({291, -13}, 326), 5);
    m_headIcon->setScale(-1, 1);
    // At the same place and local z-order as the face but added after it, so it is drawn over the
    // face.
    m_deadMark = addPicture("UI/FightUI/DbosskuangX.png", place({291, -13}, 326), 5);
    m_deadMark->setVisible(false);

    addBars(bgFile, firstBarFile, secondBarFile);
    // addBars leaves the background and both bars at the origin; here they get their places on the
    // boss's strip.
    m_bgImage->setPosition(place({99, -8}, 179));
    for (Node* bar : {m_firstBar, m_secondBar}) bar->setPosition(place({47, 9}, 129));
    m_nameLabel = addLabel(TextAlign::end, {1, 0.5f}, place({224, -38}, 266), 4);
    m_hpLabel = addLabel(TextAlign::center, kMiddle, place({52, 9}, 132), 10);
    // Lets the colour and the fade that setIsDead puts on the strip reach its children.
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    return true;
}

// Just x depends on the look: the background stands at (99, -8), or at (179, -8) on a short strip.
Vec2 HpStrip::place(const Vec2& usual, float xWhenShort) const {
    return m_look.isShort ? Vec2(xWhenShort, usual.y) : usual;
}

void HpStrip::addBars(const std::string& bgFile, const std::string& firstBarFile,
                      const std::string& secondBarFile) {
    setAnchorPoint(Vec2(0, 0));
    m_bgImage = addPicture(bgFile, {0, 0}, 0);
    m_firstBar = LoadingBarWithAction::create(firstBarFile, 100);
    addChild(m_firstBar, 2);
    m_secondBar = LoadingBarWithAction::create(secondBarFile, 100);
    addChild(m_secondBar, 3);
    // The second bar lies in front, so it is the first to be current.
    m_currentBar = m_secondBar;
}

ImageView* HpStrip::addPicture(const std::string& file, const Vec2& position, int localZOrder) {
    ImageView* picture = ImageView::create(file);
    picture->setPosition(position);
    addChild(picture, localZOrder);
    return picture;
}

Label* HpStrip::addLabel(TextAlign align, const Vec2& anchor, const Vec2& position, int localZOrder) {
    Label* label = TTFLabelHelper::create("", 25, align, 0);
    label->enableOutline(Color4B(0, 0, 0), 2);
    label->setAnchorPoint(anchor);
    label->setPosition(position);
    addChild(label, localZOrder);
    return label;
}

// For the boss's strip: a plain one has neither this icon nor this label, and both are used
// unchecked.
void HpStrip::setHeadIconAndName(const std::string& iconFile, const std::string& nameKey) {
    m_headIcon->loadTexture(iconFile);
    m_headIcon->setAllGlobalZOrder(getGlobalZOrder());
    m_nameLabel->setString(localized(nameKey));
}

// Chooses how the animated setHp works: with a trailing bar, or with bars that drain in turn.
void HpStrip::setBoss(bool isBoss) {
    m_isBoss = isBoss;
    m_currentBar = m_secondBar;
    if (!m_look.isShort) showIfPresent(m_vsIcon, true);
}

void HpStrip::setIsDead(bool isDead) {
    // Telling it the same again doesn't restart the fade.
    if (isDead == m_isDead) return;
    m_isDead = isDead;
    showIfPresent(m_deadMark, isDead);
    showIfPresent(m_vsIcon, !isDead);
    setColor(isDead ? Color3B(166, 166, 166) : Color3B());
    if (isDead) {
        runAction(actions::fadeOut(0.2f));
    } else {
        // Stopped first, since a fade still running would overwrite the opacity in the next frame.
        stopAllActions();
        setOpacity(255);
    }
}

void HpStrip::writeHp(int hp, int maxHp) {
    if (m_look.writesPoints) {
        // A blow beyond the last point shows as 0: -15 of 200 is written "0/200".
        m_hpLabel->setString(std::to_string(std::max(hp, 0)) + "/" + std::to_string(maxHp));
    } else {
        m_hpLabel->setString(std::to_string(shownPercentOf(hp, maxHp)) + "%");
    }
}

void HpStrip::setHp(int hp, int maxHp) {
    // Where hit points are written the other bar is emptied, so that it doesn't show behind the
    // current one.
    otherBar()->jumpToPercent(writesHp() ? 0 : 100);
    m_currentBar->jumpToPercent(percentOf(hp, maxHp));
    if (writesHp()) writeHp(hp, maxHp);
}

void HpStrip::setHp(int hp, int maxHp, float duration, int barIndex) {
    // Written at once, even when the bar itself has to wait for its turn or slides there slowly.
    if (writesHp()) writeHp(hp, maxHp);
    const float percent = percentOf(hp, maxHp);
    if (!m_isBoss) {
        // The first bar lies under the second and trails its fall.
        m_firstBar->setPercentWithAction(static_cast<int>(percent), duration);
        m_secondBar->setPercent(percent);
    } else if (barIndex < m_curBarIndex) {
        // A lower index drains later. A newer value for the same bar replaces the waiting one. A
        // bar above the current index has drained already, and its value is dropped.
        m_pendingHp[barIndex] = {hp, maxHp};
    } else if (barIndex == m_curBarIndex) {
        setTotal(barIndex);
        moveCurrentBar(percent, duration);
    }
}

void HpStrip::moveCurrentBar(float percent, float duration) {
    // A bar that is already empty has no way to go and wouldn't call back, so the index is moved
    // on here.
    if (percent <= 0 && m_currentBar->getPercent() == 0) subHpIdx();
    // The strip owns the bar, so it is there when the bar arrives.
    m_currentBar->setPercentWithAction(static_cast<int>(percent), duration,
                                       [this, duration](float reached) { onBarMoved(reached, duration); });
}

void HpStrip::onBarMoved(float percent, float duration) {
    if (percent == 0) subHpIdx();
    // Say bar 2 is current and {40, 100} waits for bar 1. When bar 2 reaches 0, subHpIdx makes the
    // index 1, the entry is taken out, and setHp moves the new current bar to 40 %. Taking it out
    // keeps it from running twice.
    const auto pending = m_pendingHp.extract(m_curBarIndex);
    if (pending) setHp(pending.mapped().hp, pending.mapped().maxHp, duration, pending.key());
}

void HpStrip::setCurrentIdx(int index) {
    m_curBarIndex = m_showHpText ? 0 : index;
    if (m_curBarIndex > 0) setTotal(m_curBarIndex);
}

void HpStrip::setTotal(int index) {
    const bool isCounted = index != 0 && m_look.countsBars;
    // The label is made when there is first something to count. Indexes start at 0, so index 2
    // writes "X3"; the last bar, index 0, gets an empty text.
    if (isCounted && !m_totalLabel)
        m_totalLabel = addLabel(TextAlign::end, kMiddle, place({-22, 17}, 58), 10);
    if (!m_totalLabel) return;
    m_totalLabel->setString(isCounted ? "X" + std::to_string(index + 1) : "");
    // A label made this late hasn't got the strip's global z-order yet.
    m_totalLabel->setAllGlobalZOrder(getGlobalZOrder());
}

// From index 2, the emptied bar is refilled and goes behind as the bar after next, while the other
// comes to the front as bar 1. From index 1, nothing follows the other bar, so the emptied one
// goes below the background. From 0 the index becomes -1 and the bars stay as they are.
void HpStrip::subHpIdx() {
    const int drained = m_curBarIndex--;
    if (drained <= 0) return;
    constexpr int kHidden = -100;
    m_currentBar->setLocalZOrder(drained == 1 ? kHidden : 2);
    m_currentBar->jumpToPercent(100);
    m_currentBar = otherBar();
    m_currentBar->setLocalZOrder(3);
}

// The way back, for hit points that grow past a full bar: the current one is left full, and the
// other becomes current and starts at 0. From index 0 the count becomes "X2".
void HpStrip::addHpIdx() {
    setTotal(++m_curBarIndex);
    m_currentBar->jumpToPercent(100);
    m_currentBar = otherBar();
    m_currentBar->jumpToPercent(0);
}

float HpStrip::getMaxLengh() const {
    // The scale is negative on a mirrored strip, and a length must not be: 200 at -0.5 gives 100.
    return std::fabs(m_bgImage->getContentSize().width * getScaleX());
}

Size HpStrip::getConSize() const {
    return m_bgImage->getContentSize();
}

// What flipping and the two fades below act on. Face, name and numbers aren't among them, so they
// stay upright and visible.
std::vector<Node*> HpStrip::barParts() const {
    return {m_bgImage, m_firstBar, m_secondBar};
}

void HpStrip::setFlipx(bool flipped) {
    for (Node* part : barParts()) part->setRotation(flipped ? 180 : 0);
}

void HpStrip::fadeOut(float seconds) {
    for (Node* part : barParts()) part->runAction(actions::fadeOut(seconds));
}

void HpStrip::fadeIn(float seconds) {
    for (Node* part : barParts()) part->runAction(actions::fadeIn(seconds));
}

}  // namespace Orvanta
