/*
 * Fills the three assist buttons, lays them out in a row and passes clicks on to them. Aids are
 * bound first and the row is laid out after, because the layout counts the buttons that hold an
 * aid; putOnFirstButton repeats both steps for one slot. Positions are worked out from the values
 * that the constructor measured, so laying out again does not add up shifts.
 */
#include "battle/ui/controls/AidButtons.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "engine/ui/Widget.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

AidButtons::AidButtons(OperateLayer& layer, const ControlsLayout& layout)
    : m_layer(layer),
      m_helpBtns{{{layout, 1}, {layout, 2}, {layout, 3}}},
      m_itemBtn(layout.find("OperateNode/ItemBtn")),
      m_itemBtnX(m_itemBtn->getPositionX()) {
    const auto xOf = [this](std::size_t i) { return m_helpBtns[i].button().getPositionX(); };
    m_helpBtnGap = std::abs(xOf(1) - xOf(0));
    m_helpBtnFirstX = std::min(xOf(0), xOf(2));
    m_helpBtnLastX = std::max(xOf(0), xOf(2));

    const bool areAidsAllowed = currentMode().hasAids;
    for (HelpBtnMV& help : m_helpBtns) {
        // The listener keeps the address of this object and of one array element, so the row must
        // stay where it was built.
        help.button().addClickEventListener([this, &help](Ref*) { _onHelpBtnClick(help); });
        help.setOffered(areAidsAllowed);
    }
    if (areAidsAllowed) bindAids();
    _relayoutHelpBtns();
    layer.registerNodeToGuideMap(&m_helpBtns[0].button(), "guide_helpB", "HelpBtn2");
    layer.registerNodeToGuideMap(&m_helpBtns[1].button(), "guide_helpA", "HelpBtn1");
}

void AidButtons::bindAids() {
    // Here the stage supplies one aid, for the first button, and the player's own choices are not
    // bound.
    if (getStageSetPlayerInfo("")) return m_helpBtns[0].setAidId(currentStageInfo().simpleInfo.useNpcAidId);
    for (std::size_t slot = 0; slot < m_helpBtns.size(); ++slot)
        m_helpBtns[slot].setAidInst(GameRecord::getInstance()->getCurAidId(static_cast<int>(slot)));
}

void AidButtons::_relayoutHelpBtns() {
    const auto used = static_cast<float>(std::ranges::count_if(m_helpBtns, &HelpBtnMV::holdsAid));
    // With x from 100 to 300 and a gap of 100, two aids give 300 - (100 + 100) = 100, so they
    // stand at 200 and 300. Three give 0. The floor of 0 stops an uneven layout from pushing the
    // row back.
    const float shift = std::max(m_helpBtnLastX - (m_helpBtnFirstX + (used - 1) * m_helpBtnGap), 0.0f);
    float x = m_helpBtnFirstX + shift;
    for (HelpBtnMV& help : m_helpBtns) {
        if (help.holdsAid())
            help.moveTo(std::exchange(x, x + m_helpBtnGap));
        else
            help.setOffered(false);
    }
    m_itemBtn->setPositionX(m_itemBtnX + shift);
}

void AidButtons::_onHelpBtnClick(HelpBtnMV& button) {
    const EntityObject* fighter = m_layer.getCurOperateObj();
    if (!m_layer.getEnableAllBtnClick() || !fighter || fighter->getIsDie() ||
        StageGlobalInfoManager::isTestForMap())
        return;
    button.playAssistSkill();
    m_layer.finishGuideStep();
}

void AidButtons::updateAssitEnts() {
    for (HelpBtnMV& help : m_helpBtns) help.updateAssitEnt();
}

void AidButtons::updateUI(float dt) {
    for (HelpBtnMV& help : m_helpBtns) help.updateUI(dt);
}

void AidButtons::playAll() {
    // Unlike a click, this does not ask whether buttons are enabled or a living fighter is there.
    for (HelpBtnMV& help : m_helpBtns)
        if (help.holdsAid()) help.playAssistSkill();
}

HelpBtnMV& AidButtons::putOnFirstButton(const std::string& aidId) {
    HelpBtnMV& first = m_helpBtns[0];
    const auto& owned = GameRecord::getInstance()->m_aidEntDataMap;
    // The map's key names the owned aid and m_infoId its kind; with several of one kind the first
    // in the map is taken.
    const auto own = std::ranges::find(owned, aidId, [](const auto& entry) { return entry.second.m_infoId; });
    if (own != owned.end())
        first.setAidInst(own->first);
    else
        first.setAidId(aidId);
    _relayoutHelpBtns();
    return first;
}

}  // namespace Orvanta
