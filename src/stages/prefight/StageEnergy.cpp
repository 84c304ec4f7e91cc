#include "stages/prefight/StageEnergy.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/text/localizedCaption.h"
#include "core/text/markNumber.h"
#include "core/widgets/PriceTag.h"
#include "engine/render/DrawNode.h"
#include "features/activities/activities/ActivityRecord.h"
#include "player/money/EnergyShortage.h"
#include "player/money/describeEnergy.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr char kStrike[] = "xznode";
constexpr LabelLook kLook{.fontSize = 20, .anchor = {0, 0.5f}};

}  // namespace

StageEnergy::StageEnergy(Node& layout) : m_layout(layout) {
    bindChildren(&layout,
                 {bindIn("energy-node", m_energyLabel, kLook), bind("energy-cost-richlabel", m_costLabel),
                  onTap("add-energgy-btn", showBuyEnergyAlert)});
}

void StageEnergy::refresh(int cost) {
    m_isHalved = ActivityRecord::getInstance()->isHalfEnergyCostActived();
    const int energy = GameRecord::getInstance()->updateEnergyNum();
    m_energyLabel->setString(describeEnergy(energy, GameRecord::getMaxEnergyNum()));
    m_costLabel->getParent()->removeChildByName(kStrike);
    const std::string number = markNumber(cost, energy >= cost);
    bindChildren(&m_layout,
                 {showRichTextIn("midAllNode/energyNode",
                                 "[fontColor=255#200#59]" + localizedCaption("spUse") + number, kLook)});
    if (m_isHalved) return showHalvedCost(cost, energy);
    m_costLabel->setString("[]" + localizedCaption("spUse") + number);
}

void StageEnergy::showHalvedCost(int cost, int energy) {
    const auto rightEdgeOf = [this](const std::string& text) {
        m_costLabel->setString(text);
        return std::trunc(m_costLabel->getBoundingBox().getMaxX());
    };
    const std::string caption = "[]" + localizedCaption("spUse");
    const std::string full = caption + "[fontColor=128#128#128]" + std::to_string(cost);
    const float from = rightEdgeOf(caption);
    const float to = rightEdgeOf(full);
    const int halved = (cost + 1) / 2;
    m_costLabel->setString(full + "  " + markNumber(halved, energy >= halved));

    DrawNode* strike = createStrike(to - from, {0, 0, 0});
    strike->setPosition(from, m_costLabel->getPositionY());
    m_costLabel->getParent()->addChild(strike, 1, kStrike);
}

}  // namespace Orvanta
