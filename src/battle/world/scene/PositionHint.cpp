#include "battle/world/scene/PositionHint.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/PosHint.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "core/base/FindRecord.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/director/Director.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

void PositionHint::check() {
    const std::string& mapId = m_frame.getCurMapId();
    const PosHintParam* hint =
        m_frame.getWorld() ? findRecord(currentStageInfo().simpleInfo.posHint, mapId) : nullptr;
    if (!hint || !hint->hasHint || hint->targetMap != mapId || hint->targetPos <= 0) return hide();
    m_npcName = hint->npcName;
    show(hint->targetPos);
}

void PositionHint::show(float length) {
    OperateLayer* controls = m_frame.getOperateLayer();
    if (!controls) return;
    if (!m_posHint) {
        m_posHint = PosHint::create();
        m_posHint->setMapLength(length);
        addAt(*controls, m_posHint,
              {phoneSize.width / 2 - 50, Director::instance().getWinSize().height - 130}, kBoardZ);
    }
    m_posHint->setVisible(true);
    update();
}

void PositionHint::hide() {
    if (m_posHint) m_posHint->setVisible(false);
}

void PositionHint::update() {
    const GameWorld* world = m_frame.getWorld();
    if (!world || !m_posHint || !m_posHint->isVisible()) return;
    if (const EntityObject* player = m_frame.getPlayer())
        m_posHint->showPlayerAt(world->placeOf(player->getPositionX()));
    if (const EntityObject* npc = m_frame.getNPCByName(m_npcName))
        m_posHint->showEnemyAt(world->placeOf(npc->getPositionX()));
}

}  // namespace Orvanta
