/*
 * Presents the player's leader and up to two drawn teammates, then hands the team to a new stage
 * session. The teammates are drawn at once in init, but update reveals them one after the other,
 * as if they were being found. The fight button unlocks with the first reveal, so a fight may
 * begin before the second. The fight takes the drawn array and not what is on screen, so both
 * teammates join even then.
 */
#include "modes/pve/raid/TeamFightUI.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/ButtonBinding.h"
#include "core/widgets/StarInfoNode.h"
#include "features/activities/titles/TitleMgr.h"
#include "record/GameRecord.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

namespace {

// For each of the two.
constexpr float kFindingSeconds = 1.5f;

// What a place shows of a fighter, filled alike for the leader and for the teammates so that
// showMember can serve both.
struct Member {
    // May be null.
    EntityObject* figure;
    int starLevel;
    int level;
    std::string name;
    std::string title;
};

// Swaps a place from its waiting look to its ready look. The place must hold both nodes under the
// names bound here. Without a figure the stars, name and title are still shown.
void showMember(Node& place, const Member& member) {
    Node* waiting = nullptr;
    Node* ready = nullptr;
    Node* stand = nullptr;
    Node* stars = nullptr;
    // Names and titles lose their markup before they are joined into the text, so that they cannot
    // restyle the label.
    const std::string title = member.title.empty()
                                  ? localized("id_title_none")
                                  : "[]" + localized("id_title") + withoutMarkup(member.title);
    bindChildren(&place,
                 {bind("waitNode", waiting), bind("readyNode", ready), bind("readyNode/roleNode", stand),
                  bind("readyNode/starInfoNode", stars),
                  showText("readyNode/nameLabel", "[]" + localized("id_teamFight_info_%d_%s", member.level,
                                                                   withoutMarkup(member.name))),
                  showText("readyNode/titleLabel", title)});
    waiting->setVisible(false);
    ready->setVisible(true);
    stars->addChild(StarInfoNode::create(member.starLevel));
    if (member.figure) {
        member.figure->setScale(0.8f);
        member.figure->tryStandByBehavior(EntityIdleType::Normal);
        stand->addChild(member.figure);
    }
}

}  // namespace

bool TeamFightUI::init() {
    if (!initWithLayout(
            "UI/StageChoose/zuduiLayer.csb",
            {
                bind("fightBtn", m_fightButton),
                showPicture("duiyouNode1/titleImg", "UI/StageChoose/Zu_Duiyuan.png"),
                showPicture("duiyouNode2/titleImg", "UI/StageChoose/Zu_Duiyuan.png"),
                onTap("closeBtn", [this] { closeIfOnTop(); }),
                labelledButton("fightBtn", "enter", ButtonWithLabel::ColorType::gray, [this] { fight(); }),
            }))
        return false;
    m_fightButton->setAvailable(false);
    drawTeammates();
    _initDuizhangNode();
    scheduleUpdate();
    return true;
}

void TeamFightUI::update(float dt) {
    m_seconds += dt;
    // The first teammate appears once 1.5 seconds have passed and the second after 3. A long frame
    // still reveals just one, and the next frame catches up.
    if (m_seconds <= kFindingSeconds * static_cast<float>(m_shownTeammates + 1)) return;
    _initDuiyouNode(m_shownTeammates++);
    m_fightButton->setAvailable(true);
    if (m_shownTeammates == std::ssize(m_teammates)) unscheduleUpdate();
}

void TeamFightUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_fightButton, "guide_groupRaidFight",
                                                "guide_groupRaidFight");
}

// Works on a copy of the record's candidates and erases each one drawn, so nobody is drawn twice.
// With a single candidate the second slot keeps its empty record id, by which the later steps pass
// over it.
void TeamFightUI::drawTeammates() {
    std::vector<RaidTeammateData> candidates = GameRecord::getInstance()->getRaidTeammateDataVec();
    for (RaidTeammateData& teammate : m_teammates) {
        if (candidates.empty()) return;
        const auto drawn = candidates.begin() + Random::between(0, static_cast<int>(candidates.size()) - 1);
        teammate = std::move(*drawn);
        candidates.erase(drawn);
        // With its owner's id the battle would take it for one of the player's own.
        teammate.charData.charData.m_saveInstanceId = -1;
    }
}

void TeamFightUI::_initDuizhangNode() {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* leader = record.getCurRoleData(StageType::Normal, 0);
    if (!leader) return;
    // The level shown here is the player's own, while a teammate's place shows the level of the
    // character.
    showMember(*ChildBinder(m_rootNode).g<Node*>("duizhangNode"),
               {.figure = EntityCreateHelper::createPlayerByRoleData(leader, "teamPrePlayer", true),
                .starLevel = leader->m_saveStarLevel,
                .level = GameRecord::getUserLevel(),
                .name = record.getPlayerName(),
                .title = TitleMgr::getInstance()->GetActivedTitleName()});
}

void TeamFightUI::_initDuiyouNode(int index) {
    const RaidTeammateData& teammate = m_teammates[index];
    // An empty slot keeps its waiting look, though update has counted it as shown and unlocked the
    // button.
    if (teammate.recordId.empty()) return;
    const CharacterData& character = teammate.charData.charData;
    showMember(*ChildBinder(m_rootNode).g<Node*>("duiyouNode" + std::to_string(index + 1)),
               {.figure = EntityCreateHelper::createOfflineOppEntity(&teammate.charData),
                .starLevel = character.m_saveStarLevel,
                .level = character.m_saveLevel,
                .name = teammate.name,
                .title = teammate.charData.curTitle});
}

void TeamFightUI::fight() {
    unscheduleUpdate();
    // The session is renewed before the teammates are added, and the callback runs last so that it
    // finds the whole team in place.
    StageGlobalInfoManager* session = StageGlobalInfoManager::renew();
    for (const RaidTeammateData& teammate : m_teammates)
        if (!teammate.recordId.empty()) session->addRaidTmData(teammate.recordId, teammate);
    if (m_fightCallback) m_fightCallback();
    finishGuideStep();
}

}  // namespace Orvanta
