#include "features/characters/lists/HostMarks.h"

#include <algorithm>

#include "core/text/TextHelpers.h"
#include "engine/render/Sprite.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/DuelHp.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "record/GameRecord.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerParam.h"

namespace Orvanta {

namespace {

void addMark(Node& row, const char* picture, const Vec2& position) {
    Sprite* mark = Sprite::create(picture);
    if (!mark) return;
    mark->setPosition(position);
    row.addChild(mark, 0, "hostMark");
}

void addTeamMark(Node& row) {
    addMark(row, "UI/PvpLayer/Pvp_Yishangz.png", {75, 90});
}

void addTowerMark(CharListItemNode& row) {
    const TowerParam* run = GameRecord::getInstance()->getCurTowerParam();
    if (!run) return;
    const auto role = std::ranges::find(run->rolePram, row.getItemDataInstanceId(), &TowerRoleParam::roleIdx);
    if (role == run->rolePram.end()) return;
    addTeamMark(row);
    if (role->curHpPercent <= 0) row.showHpInfo(0);
}

}  // namespace

std::vector<int> getTeamOfHost(UITypeName host, StageType stage) {
    if (host != UITypeName::GoldMine) return GameRecord::getInstance()->getCurRoleIds(stage);
    std::vector<int> defenders;
    for (const auto& slot : GoldMineMgr::getInstance()->getDefendDatas()) defenders.push_back(slot.ch_id);
    return defenders;
}

void addHostMark(CharListItemNode& row, UITypeName host) {
    const GameRecord& record = *GameRecord::getInstance();
    const int id = row.getItemDataInstanceId();
    switch (host) {
        case UITypeName::StudyRoom:
            if (std::ranges::any_of(record.m_studyRoomDataMap,
                                    [id](const auto& room) { return room.second.curStudyCharId == id; }))
                addMark(row, "UI/StudyRoomUI/Xiulianzhong2.png", {80, 20});
            break;
        case UITypeName::Pvp:
            if (std::ranges::any_of(record.m_pvpCharMap,
                                    [id](const auto& slot) { return slot.second.m_saveInstanceId == id; }))
                addTeamMark(row);
            break;
        case UITypeName::Tower:
            addTowerMark(row);
            break;
        case UITypeName::PveDuel:
            if (const std::optional<int> percent = getDuelHpPercent(id)) row.showHpInfo(*percent);
            break;
        case UITypeName::CurrentTeam:
        case UITypeName::GoldMine:
            if (isInVector(getTeamOfHost(host, StageType::Normal), id) >= 0) addTeamMark(row);
            break;
        default:
            break;
    }
}

}  // namespace Orvanta
