/*
 * Shows a team raid stage with its rewards, today's entries and the team, and asks the server for
 * admission before the battle is prepared. setStage must follow create, as match sends the name it
 * stores. showEntries decides m_hasEntry, which both countTickets and match rely on. A change of
 * the record redraws the entries and the team together.
 */
#include "modes/pve/raid/TeamRaidPreFightUI.h"

#include "battle/world/files/StageInfo.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/ListView.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "modes/pve/prepareModeBattle.h"
#include "player/items/RewardList.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersRaids.h"
#include "server/functions/WebServersStages.h"

namespace Orvanta {

namespace {

const FollowsRecord<TeamRaidPreFightUI> kFollows(&TeamRaidPreFightUI::followRecord);

// As the server counts the kinds of raids.
constexpr int kTeamRaid = 0;

constexpr RewardListLook kRewardLook{
    .maxWidth = 350, .boxScale = 0.7f, .cellScale = 0.9f, .gap = 16, .hasTooltips = true};

}  // namespace

bool TeamRaidPreFightUI::init() {
    if (!initWithLayout("UI/GroupPveUI/GroupPveLayer.csb",
                        {
                            bind("piPeiBtn", m_matchButton),
                            bind("chooseRoleNode", m_team),
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                            labelledButton("piPeiBtn", "id_teamRaid_find", ButtonWithLabel::ColorType::gold,
                                           [this] { match(); }),
                        }))
        return false;
    // The entries come first, because countTickets reads the m_hasEntry that they set.
    showEntries();
    countTickets();
    m_team->initWithInfo(RoleType::Character, StageType::TeamRaid, false);
    return true;
}

void TeamRaidPreFightUI::showEntries() {
    const GameRecord& record = *GameRecord::getInstance();
    const int most = record.getSC_MaxTeamRaidEnterTimes();
    // The floor of zero covers a record with more entries used than allowed. With 3 allowed and 1
    // used, 2 are left.
    const int left = std::max(clampedDifference(most, record.getSC_CurTeamRaidEnterTimes()), 0);
    m_hasEntry = left > 0;
    const std::string count = localized(m_hasEntry ? "id_green_ci_%d_%d" : "id_red_ci_%d_%d", left, most);
    bindChildren(m_rootNode, {showText("NumberText2", localized("id_todayLeftTimes_%s", count))});
}

// One that came since the login admits, too; only the server knows whom.
void TeamRaidPreFightUI::countTickets() {
    // The server is asked just when the record shows no entry left but the player holds a ticket.
    // Otherwise its answer could not change what the window allows.
    if (m_hasEntry || GameRecord::getInstance()->getItemInfoItemCount("ChallengeTicket") < 1) return;
    // A failed answer leaves the known count alone. A good one goes into the record first, since
    // showEntries reads it from there. The reference keeps the window alive until the answer
    // comes.
    WebServersRaids::getRaidEnterTimesInfo(
        kTeamRaid, [window = RefPtr(this)](bool isOk, int entered, int, int) {
            if (!isOk) return;
            GameRecord::getInstance()->setSC_CurTeamRaidEnterTimes(entered);
            window->showEntries();
        });
}

void TeamRaidPreFightUI::followRecord() {
    showEntries();
    m_team->followRecord();
}

void TeamRaidPreFightUI::setStage(const std::string& stageName) {
    m_stageName = stageName;
    // The name must belong to a configured stage, since the result is used at once.
    const StageInfo& stage = *StageInfoConfigManager::getInstance()->getStageInfoByStageName(stageName);
    ListView* rewards = nullptr;
    bindChildren(m_rootNode, {bind("rewardListview", rewards),
                              showText("titleText", localized(stage.simpleInfo.stageTitle)),
                              showText("contentText", localized(stage.simpleInfo.stageDesc))});
    fillRewardList(*rewards, stage.completeRewardInfo, kRewardLook);
}

void TeamRaidPreFightUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_matchButton, "guide_teamFightUI", "teamFightUI");
    m_team->attachToGuideParent(m_parentGuideHelper);
}

void TeamRaidPreFightUI::match() {
    // The button keeps its gold look with no entries left, so the refusal happens here, before the
    // server is asked.
    if (!m_hasEntry) {
        audio_utils::playUISound("dio_fail");
        return showNotice(localized("id_raid_enterTimes_end"));
    }
    // Captures the stage name by value and not the window, so the battle can begin even if the
    // window has gone by the time the server agrees.
    const auto enter = [stageName = m_stageName](bool isOk) {
        if (isOk) prepareModeBattle(StageType::TeamRaid).enterRaidStage(stageName, StageType::TeamRaid);
    };
    WebServersStages::enterStage(m_stageName, "teamRaid", enter, false);
}

}  // namespace Orvanta
