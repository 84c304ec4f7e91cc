#include "features/policy/PolicyBonusPanel.h"

#include "battle/ui/overlay/TextEffects.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "engine/armature/Armature.h"
#include "record/types/CharPropsData.h"

namespace Orvanta {

namespace {

struct StatKind {
    const char* node;
    const char* name;
    int CharPropsData::*value;
};
constexpr std::array<StatKind, 4> kStats{{
    {"atk", "Atk", &CharPropsData::atk},
    {"def", "Def", &CharPropsData::def},
    {"hp", "Hp", &CharPropsData::hp},
    {"skl", "Skill", &CharPropsData::skill},
}};

struct LineBonus {
    const char* name;
    int percent;
};
constexpr std::array<LineBonus, 4> kLineBonuses{{{"Atk", 1}, {"Def", 2}, {"Skill", 2}, {"Hp", 4}}};

// From its own size, also while the last pulse is still under way.
void pulse(Node& label) {
    label.stopAllActions();
    label.setScale(1);
    playScaleOutInEffect(&label, 0.13f, 1.25f, 0.1f, 1);
}

}  // namespace

PolicyBonusPanel::PolicyBonusPanel(Node& root) {
    const ChildBinder children(&root);
    children(&m_powerLabel, "power-total-add-richlabel");
    for (std::size_t i = 0; i < m_stats.size(); ++i) {
        const std::string stat = std::string("propertyAllNode/") + kStats[i].node;
        children(&m_stats[i].label, stat + "Label")(&m_stats[i].riseEffect, stat + "Arm");
    }
    for (std::size_t i = 0; i < m_colors.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        children(&m_colors[i].bonusLabel, "statisticsNode/d_num" + number);
        m_colors[i].countLabel = TTFLabelHelper::create("0", 30, TextAlign::start, 0);
        m_colors[i].countLabel->setTextColor({0, 0, 0});
        children.g<Node*>("statisticsNode/num" + number)->addChild(m_colors[i].countLabel);
    }
}

bool PolicyBonusPanel::takeNumber(int& shown, int number) {
    const int former = std::exchange(shown, number);
    return former != kNotShown && former < number;
}

void PolicyBonusPanel::forgetShownNumbers() {
    for (Stat& stat : m_stats) stat.shown = kNotShown;
    for (Color& color : m_colors) color.shown = kNotShown;
}

void PolicyBonusPanel::showBonuses(const CharPropsData& bonuses) {
    for (std::size_t i = 0; i < m_stats.size(); ++i) {
        Stat& stat = m_stats[i];
        const int value = bonuses.*kStats[i].value;
        stat.label->setString(createStringFromFormat("[fontColor=255#200#59]%s: [fontColor=%s]+%d",
                                                     localized(kStats[i].name).c_str(),
                                                     value != 0 ? "30#255#0" : "255#255#255", value));
        if (!takeNumber(stat.shown, value)) continue;
        stat.riseEffect->getAnimation()->play("ChageEf");
        playRiseUpArrowAfterTextEffect(stat.label);
        pulse(*stat.label);
    }
    m_powerLabel->setString(localized("id_total_power_%d", bonuses.power));
}

void PolicyBonusPanel::showLineCounts(const std::array<int, 4>& counts) {
    for (std::size_t i = 0; i < m_colors.size(); ++i) {
        Color& color = m_colors[i];
        color.countLabel->setString(std::to_string(counts[i]));
        color.bonusLabel->setString(localized(kLineBonuses[i].name) + "+" +
                                    std::to_string(counts[i] * kLineBonuses[i].percent) + "%");
        if (takeNumber(color.shown, counts[i])) pulse(*color.bonusLabel);
    }
}

}  // namespace Orvanta
