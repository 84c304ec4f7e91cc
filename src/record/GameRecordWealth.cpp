#include "core/GlobalObservableCenter.h"
#include "features/activities/ActivityMgr.h"
#include "record/GameRecord.h"

namespace Orvanta {

void GameRecord::setGoldCoin(int count) {
    if (m_saveGold > count) ActivityMgr::getInstance()->onCostGold(m_saveGold - count);
    m_saveGold = count;
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
}

void GameRecord::setCopperCoin(int count) {
    if (m_saveCopper > count) ActivityMgr::getInstance()->onCostCopper(m_saveCopper - count);
    m_saveCopper = count;
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
}

int GameRecord::getUserLevel() {
    return getInstance()->m_teamLevel;
}

}  // namespace Orvanta
