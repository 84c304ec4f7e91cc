/*
 * Fills the arena's part of the battle screen. The constructor prepares the bars and hides the
 * team icons, `showOpponent` fills in the head and names, and `initPvpInfoNode` switches the
 * layout over to the icons of both teams. It also builds the two maps from character id to icon
 * through which `updateArenaPvpInfo` later passes on the fighters' hit points. Until then the maps
 * are empty and an update changes nothing.
 */
#include "battle/ui/status/ArenaPanel.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "battle/ui/status/FighterBars.h"
#include "battle/ui/status/HeadIconWithAnimation.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/showChild.h"
#include "engine/text/Label.h"
#include "features/characters/lists/PvpIconNode.h"
#include "record/GameRecord.h"
#include "record/types/OfflineOppEntData.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// The layout has to hold this many numbered nodes for each side, from `selfNode1` to `selfNode3`
// and likewise for `oppNode`.
constexpr std::size_t kTeamSize = 3;

// Matches fighters to icons by id, not by place. A fighter without an icon is skipped but still
// counts towards the team size, and the loop ends at the fourth.
void showHitPoints(const EntitySet& fighters, const std::map<std::string, PvpIconNode*>& icons) {
    std::size_t seen = 0;
    for (const EntityObject* fighter : fighters) {
        if (++seen > kTeamSize) return;
        PvpIconNode* const* icon = findRecord(icons, fighter->getEntId());
        if (!icon) continue;
        // Rounded up: the last hit point is no death.
        const int percent = static_cast<int>(std::ceil(getHpShare(*fighter) * 100));
        (*icon)->setHpPer(percent);
        // A share of 0.004 gives 0.4, rounded up to 1, so the icon stays alive; only a share of
        // zero or less marks it dead. Nothing here takes the mark back.
        if (percent <= 0) (*icon)->setIsDead(true);
    }
}

}  // namespace

ArenaPanel::ArenaPanel(const ControlsLayout& layout) : m_layout(layout) {
    addHpBar(*layout.find("net-pvp-node/r_hp_strip/HpBarNode"));
    addSpBar(*layout.find("net-pvp-node/r_hp_strip/SpBarNode"));
    layout.find("net-pvp-node")->setVisible(currentMode().isOnlyWatched);
    showChild(*layout.find("net-pvp-node/r_hp_strip"), "copperInfoArm", false);
    layout.find("pvpAllInfoNode")->setVisible(false);
}

void ArenaPanel::showOpponent() {
    StageGlobalInfoManager& session = stageSession();
    const OfflineOppEntData* opponent =
        findRecord(session.getPvpOppEntDataMap(), session.getCurPvpOppPosId());
    // The head is replaced even when no opponent was found, with a null record; the names are then
    // left as they are.
    replaceHead(*m_layout.find("net-pvp-node/r_hp_strip/HeadImage"),
                HeadIconWithAnimation::createByOfflineData(opponent, kHeadUsage));
    if (!opponent) return;
    m_layout.find<Label>("net-pvp-node/oppNameLabel")->setString(session.getCurPvpOppPlayerName());
    m_layout.find<Label>("net-pvp-node/selfNameLabel")->setString(GameRecord::getInstance()->getPlayerName());
}

void ArenaPanel::initPvpInfoNode() {
    const Node* teams = m_layout.find("pvpAllInfoNode");
    m_layout.root().setVisible(true);
    // Hides every direct child of the root except the teams' node, so anything the constructor
    // left visible there goes too.
    for (Node* child : m_layout.root().getChildren()) child->setVisible(child == teams);

    std::vector<std::string> own;
    for (const auto& [position, character] : GameRecord::getInstance()->m_pvpCharMap)
        own.push_back(character.m_infoId);
    std::vector<std::string> others;
    for (const auto& [position, opponent] : stageSession().getPvpOppEntDataMap())
        others.push_back(opponent.charData.m_infoId);
    m_selfIcons = showTeam("selfNode", own);
    m_oppIcons = showTeam("oppNode", others);
}

// Fills the slots of one side in the order of the ids and returns the icons in use. With two ids,
// slots 1 and 2 are shown and slot 3 is hidden; ids after the third get no icon.
ArenaPanel::Icons ArenaPanel::showTeam(const std::string& nodeName,
                                       const std::vector<std::string>& characterIds) const {
    Icons icons;
    for (std::size_t i = 0; i < kTeamSize; ++i) {
        Node* node = m_layout.find("pvpAllInfoNode/" + nodeName + std::to_string(i + 1));
        node->setVisible(i < characterIds.size());
        auto* icon = dynamic_cast<PvpIconNode*>(node);
        // A slot is visible only if it has an id, so this check also keeps `characterIds[i]` below
        // within range.
        if (!icon || !node->isVisible()) continue;
        if (const auto* character =
                ConfigDataManager::getInstance()->getCharacterEntInfoById(characterIds[i]))
            icon->setIconSpr(character->visual.HeadIcon);
        icon->setHpPer(100);
        icon->setAllGlobalZOrder(kBattleUiZOrder);
        // The key is the character's id, so ids must differ within a team: a repeated one would
        // leave only the later slot in the map.
        icons[characterIds[i]] = icon;
    }
    return icons;
}

void ArenaPanel::updateArenaPvpInfo() {
    const GameWorld* world = GameFrame::currentWorld();
    // Outside a watched fight, or before there is a world, there are no fighters to read.
    if (!currentMode().isOnlyWatched || !world) return;
    showHitPoints(world->getSelfObjSet(), m_selfIcons);
    showHitPoints(world->getEnemyObjSet(), m_oppIcons);
}

}  // namespace Orvanta
