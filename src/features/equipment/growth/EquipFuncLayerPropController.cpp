#include "features/equipment/growth/EquipFuncLayerPropController.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "engine/armature/Armature.h"
#include "features/equipment/GrowthEffects.h"
#include "record/types/EquipData.h"

namespace Orvanta {
namespace {

constexpr std::pair<const char*, int EquipData::*> kAttributes[] = {{"Atk", &EquipData::m_atk},
                                                                    {"Def", &EquipData::m_def},
                                                                    {"Hp", &EquipData::m_hp},
                                                                    {"Skill", &EquipData::m_skill}};

}  // namespace

void EquipFuncLayerPropController::startup(Node* root) {
    m_root = root;
    const ChildBinder children(root);
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        const std::string line = "attNode" + std::to_string(i);
        children(&m_lines[i].label, line + "/text-richlabel")(&m_lines[i].light, line + "/u-arm");
    }
    children(&m_title, "title-text");
    showTitleText(true);
}

void EquipFuncLayerPropController::showTitleText(bool show) {
    for (const auto& child : m_root->getChildren()) child->setVisible(!show);
    m_title->setVisible(show);
}

void EquipFuncLayerPropController::refreshLines(const EquipData& current, const EquipData& next,
                                                bool playsEffect) {
    refreshLine(0, localized("Power"), current.getVisualBattlePoint(), next.getVisualBattlePoint());
    int used = 1;
    for (const auto& [key, value] : kAttributes)
        if (used < std::ssize(m_lines) && (current.*value >= 1 || next.*value >= 1))
            refreshLine(used++, localized(key), current.*value, next.*value);
    for (; used < std::ssize(m_lines); ++used) {
        m_lines[used].label->setVisible(false);
        m_lines[used].light->setVisible(false);
    }
    if (playsEffect) playLineEffect();
}

void EquipFuncLayerPropController::refreshLine(int index, const std::string& name, int current, int next) {
    showTitleText(false);
    const std::string start = createStringFromFormat(
        "[]%s  []%d [] [picture=UI/Common/UI_arrows.png xpos=130,0 scale=0.5]", name.c_str(), current);
    const std::string end = next > current ? createStringFromFormat("[fontColor=0#132#255]        %d(+%d)",
                                                                    current, clampedDifference(next, current))
                                           : createStringFromFormat("[]        %d", current);
    const Line& line = m_lines[index];
    line.label->setString(start + end);
    line.label->setVisible(true);
    line.light->setVisible(true);
}

void EquipFuncLayerPropController::playLineEffect() {
    for (const Line& line : m_lines) {
        line.light->getAnimation()->play("ChageEf");
        playPulse(*line.label, {.factor = 1.25f});
    }
}

}  // namespace Orvanta
