#include "battle/ui/hints/PosHint.h"

#include "core/layout/ChildBinder.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/StandIns.h"
#include "engine/ui/Slider.h"

namespace Orvanta {

bool PosHint::init() {
    Node* root = loadPart("UI/FightUI/posHint.csb");
    addChild(root);
    bindChildren(root, {bind("slider", m_slider), bind("slider/enemy", m_enemyMark)});
    m_enemyMark->setPositionX(0);
    setAllGlobalZOrder(kBattleUiZOrder);
    return true;
}

void PosHint::showPlayerAt(float x) {
    m_slider->setPercent(static_cast<int>(std::clamp(shareOf(x), 0.0f, 1.0f) * 100));
}

void PosHint::showEnemyAt(float x) {
    m_enemyMark->setPositionX(shareOf(x) * m_slider->getContentSize().width);
}

}  // namespace Orvanta
