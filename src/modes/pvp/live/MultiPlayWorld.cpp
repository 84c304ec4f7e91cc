/*
 * Makes the two fighters of a live match from the session's roster, enters them in the world as
 * the player and an enemy, and then hands them to the session. The session gets plain pointers
 * while the world holds the references, so the destructor withdraws the pointers first. The roster
 * must be complete by the time the fighters are made, or neither of them joins the world.
 */
#include "modes/pvp/live/MultiPlayWorld.h"

#include "battle/world/files/AddEntityParam.h"
#include "battle/world/scene/BattleParty.h"
#include "battle/world/scene/GameFrame.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "record/StringDefine.h"

namespace Orvanta {

namespace {

MultiPlayObject* createFighter(GameFrame& frame, const Protocols::PlayerInfo& player) {
    constexpr int kZOrder = 10;
    AddEntityParam param;
    param.id = player.characterId;
    param.name = StringDefine::WORLD_PLAYER_NAME;
    param.posX = player.spawnX;
    param.zOrder = kZOrder;
    return frame.party()._createNetworkPlayer(&player, param);
}

}  // namespace

MultiPlayWorld* MultiPlayWorld::createByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                                  const LoadCallback& loadCallback,
                                                  const std::string& mapId) {
    auto* world = autoreleased(new MultiPlayWorld);
    return world->initByFileAsync(mapFile, logicFile, loadCallback, mapId) ? world : nullptr;
}

MultiPlayWorld::~MultiPlayWorld() {
    // This body runs before m_fighters is destroyed, so the pointers are still valid here. The
    // list is empty if no fighters were entered.
    MultiPlayDelegate::getInstance()->forgetMultiPlayers({m_fighters.begin(), m_fighters.end()});
}

void MultiPlayWorld::createNetworkPlayers(GameFrame* frame) {
    MultiPlayDelegate& match = *MultiPlayDelegate::getInstance();
    const MatchRoster& roster = match.getRoster();
    MultiPlayDelegate::Fighters fighters;
    for (const Protocols::PlayerInfo& player : roster.getPlayers())
        fighters.push_back(createFighter(*frame, player));
    // Leaving before addPlayer keeps a lone fighter out of the world when the other one could not
    // be made.
    if (!roster.isComplete() || std::ranges::count(fighters, nullptr) > 0) return;

    addPlayer(fighters[roster.getOwnIndex()]);
    MultiPlayObject* opponent = fighters[roster.getOtherIndex()];
    opponent->setCurCampType(CampType::Enemy);
    addNpc(opponent, 0);

    m_fighters.assign(fighters.begin(), fighters.end());
    match.ON_UI_SetMultiPlayers(fighters);
}

}  // namespace Orvanta
