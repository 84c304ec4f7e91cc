/*
 * Draws the marker of the next talent: its bonus, its copper price and a looping light. init loads
 * the layout and has to succeed first, since the other methods use the bound children unchecked.
 * refreshData fills in the node that TalentManager currently points to, while playActiveAnim runs
 * the one-shot effect and then reports its end to the owner.
 */
#include "features/characters/talents/TalentActiveNode.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/Places.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/CoinIcon.h"
#include "core/widgets/PriceTag.h"
#include "engine/armature/Armature.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/Widget.h"
#include "features/characters/growth/TalentManager.h"
#include "record/types/TalentNodeConfig.h"

namespace Orvanta {
namespace {

// Of several the last one.
std::string bonusText(const TalentNodeConfig& node) {
    // With no value set, the name stays empty and the text ends in +0.
    std::string name;
    int amount = 0;
    for (const auto& [key, value] :
         {std::pair("Atk", node.atk), {"Hp", node.hp}, {"Def", node.def}, {"Skill", node.skill}}) {
        if (value == 0) continue;
        name = localized(key);
        amount = value;
    }
    return createStringFromFormat("[fontColor=255#0#0]%s[fontColor=0#255#0]+%d", name.c_str(), amount);
}

}  // namespace

bool TalentActiveNode::init() {
    Node* root = layout_loader::load(kLayout);
    if (!root) return false;
    addChild(root);
    Widget* button = nullptr;
    bindChildren(root, {bind("add-richlabel", m_bonusLabel), bind("node-arm", m_light),
                        bindOptional("active-btn", button)});
    m_cost = priceIn(root, "cost-richlabel", getCoinIconPath(CoinType::Copper), 18);
    m_cost->setCaption(localized("LC_COST"));
    if (button)
        button->addClickEventListener([this](Ref*) {
            if (m_activeCallback) m_activeCallback();
        });
    return true;
}

void TalentActiveNode::refreshData() {
    const TalentNodeConfig* node = TalentManager::getInstance()->getCurNodeConfig();
    if (!node) return;
    m_bonusLabel->setString(bonusText(*node));
    m_cost->setPrice(std::to_string(node->cost));
    // playActiveAnim may have left another speed, so the idle loop is put back to 1.
    m_light->getAnimation()->setSpeedScale(1);
    m_light->getAnimation()->play("Dian1", -1, 1);
}

void TalentActiveNode::playActiveAnim(float speed) {
    m_light->getAnimation()->setSpeedScale(speed);
    playToEnd(*m_light, "NextEf", [this] {
        // The loop restarts before the copied callback runs: the callback may refresh the node or
        // begin the next effect, which a later play would cut off.
        const std::function<void()> ended = m_animEndCallback;
        m_light->getAnimation()->play("Dian1", -1, 1);
        if (ended) ended();
    });
}

}  // namespace Orvanta
