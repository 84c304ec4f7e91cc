/*
 * Writes the bonus numbers of the collection window and lets them jump when they change. Each
 * setter adds up its values and compares the sum with the one it kept from before; a different sum
 * flashes the armature and animates the numbers. The first call after construction or forgetSums
 * has nothing to compare with and shows them still. The selected entry's adds and the totals share
 * one kept sum, while the adds for owning have their own.
 */
#include "features/characters/collection/CollectionAdds.h"

#include <numeric>

#include "battle/ui/overlay/TextEffects.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"

namespace Orvanta {

namespace {

constexpr float kJumpTime = 0.25f;

// Pairs the text key of a stat with its index in BaseAdds.
struct Stat {
    const char* key;
    int place;
};
// The order on screen is Atk, Hp, Def, Skill, while BaseAdds holds atk, def, hp, skill; hence
// places 0, 2, 1, 3.
constexpr Stat kShownOrder[] = {{"Atk", 0}, {"Hp", 2}, {"Def", 1}, {"Skill", 3}};

Label& labelOf(Node& parent, const std::string& name) {
    return *ChildBinder(&parent).g<Label*>(name);
}

// A jump under way would write its number over the next one.
void showAtOnce(Label& label, const std::string& text) {
    label.stopAllActions();
    label.setScale(1);
    label.setString(text);
}

// The final text is written first, so the label is right with or without the jump.
void showValue(Label& label, int value, bool jumps) {
    showAtOnce(label, "+" + std::to_string(value));
    if (jumps) playBombGrowTextNoWaitEffect("+", &label, value, kJumpTime);
}

}  // namespace

// The collect panel's place is remembered here, before hiddenPolicyAddLabel can move it.
CollectionAdds::CollectionAdds(Node& window)
    : m_window(window),
      m_ownAddPanel(*ChildBinder(&window).g<Node*>("zfjc-node")),
      m_collectAddPanel(*ChildBinder(&window).g<Node*>("sjjc-node")),
      m_collectPanelX(m_collectAddPanel.getPositionX()) {}

void CollectionAdds::setBaseAdd(const BaseAdds& adds) {
    showTwoAdds(m_ownAddPanel, "p", "zfjc-node/add-arm-1", adds, m_lastSum);
}

void CollectionAdds::setHaveAdd(const BaseAdds& adds) {
    showTwoAdds(m_collectAddPanel, "c", "sjjc-node/add-arm-2", adds, m_lastCollectSum);
}

void CollectionAdds::setTotalBuff(int atk, int hp, int def, int skill) {
    // The first operand is 64 bits wide, so the whole addition is, and the result is clamped to
    // int instead of overflowing.
    const int sum = clampToInt(std::int64_t{atk} + hp + def + skill);
    // All four numbers jump together: going from 100 to 120 they do, staying at 120 they do not.
    const bool jumps = m_lastSum != kNoSum && m_lastSum != sum;
    m_lastSum = sum;
    if (jumps) {
        flash("total-add-arm-1");
        flash("total-add-arm-2");
    }
    showValue(labelOf(m_window, "atkLabel2"), atk, jumps);
    showValue(labelOf(m_window, "hpLabel2"), hp, jumps);
    showValue(labelOf(m_window, "defLabel2"), def, jumps);
    showValue(labelOf(m_window, "skillLabel2"), skill, jumps);
    // The cast cuts off the fraction: atk 10, hp 25, def 5 and skill 3 give 40 + 12.5 + 5 + 3 =
    // 60.5, shown as 60.
    const int power = static_cast<int>(4.0 * atk + 0.5 * hp + def + skill);
    ChildBinder(&m_window)
        .g<OrvantaRichLabel*>("power-total-add-richlabel")
        ->setString(localized("id_total_power_%d", power));
}

void CollectionAdds::hiddenPolicyAddLabel(bool hide) {
    m_ownAddPanel.setVisible(!hide);
    // With the own panel at 100 and this one at 300, hiding moves it to 200. Working from the
    // remembered place keeps repeated calls from shifting it further.
    m_collectAddPanel.setPositionX(hide ? std::midpoint(m_collectPanelX, m_ownAddPanel.getPositionX())
                                        : m_collectPanelX);
}

void CollectionAdds::showTwoAdds(Node& panel, const std::string& prefix, const char* armature,
                                 const BaseAdds& adds, int& lastSum) {
    const int sum = std::accumulate(adds.begin(), adds.end(), 0);
    const bool jumps = lastSum != kNoSum && lastSum != sum;
    lastSum = sum;
    if (jumps) flash(armature);

    const Stat* stat = std::begin(kShownOrder);
    for (const char* line : {"1", "2"}) {
        stat =
            std::find_if(stat, std::end(kShownOrder), [&](const Stat& one) { return adds[one.place] != 0; });
        const bool isEmpty = stat == std::end(kShownOrder);
        labelOf(panel, prefix + "-l-" + line).setString(isEmpty ? "" : localized(stat->key));
        Label& value = labelOf(panel, prefix + "-add-" + line);
        // The increment makes the next line search behind the stat just shown. On an empty line
        // stat stays at the end, so the line after it is empty too.
        isEmpty ? showAtOnce(value, "") : showValue(value, adds[stat++->place], jumps);
    }
}

void CollectionAdds::flash(const std::string& armature) {
    ChildBinder(&m_window).g<Armature*>(armature)->getAnimation()->play("ChageEf", -1, 0);
}

}  // namespace Orvanta
