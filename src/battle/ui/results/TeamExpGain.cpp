/*
 * Gives a won stage's experience to the team and paces how it is shown. add changes the record at
 * once and starts the bar; at a new level the bar calls back, and the path goes through a server
 * request, the level-up window and perhaps a skill hint before the bar is told to run on.
 * showCharacter has to come before add, because it fills the bar and stores the id by which
 * unlocked skills are found.
 */
#include "battle/ui/results/TeamExpGain.h"

#include "battle/ui/results/SkillUnlockUI.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/base/SelfPlay.h"
#include "engine/director/Scheduler.h"
#include "features/characters/lists/RoleLevelInfoUI.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "server/functions/WebServersStages.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// Empty when there is none.
std::string skillUnlockedAt(const std::string& characterInfoId, int level) {
    const CharacterEntInfo* character =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(characterInfoId);
    if (!character) return "";
    for (const std::string& name : character->SkillList) {
        const auto* skill = findSkill(name);
        // The level must match exactly, and of several skills for one level only the first in the
        // list is named.
        if (skill && skill->unlockLevel == level) return name;
    }
    return "";
}

}  // namespace

TeamExpGain::TeamExpGain(Node& screen, RoleLevelInfoUI& bar, int stars, std::function<void()> done)
    : m_screen(screen), m_bar(bar), m_stars(stars) {
    // The bar keeps callbacks that hold this, so this object must be there whenever the bar runs.
    bar.m_levelUpCallback = [this](int level) { onLevelReached(level); };
    bar.m_finishCallback = std::move(done);
}

void TeamExpGain::showCharacter() {
    GameRecord& record = *GameRecord::getInstance();
    const StageType lineup = stageSession().getStageType();
    const CharacterData* character = findRecord(record.m_characterDataMap, record.getCurRoleId(lineup, 0));
    // Without a known character in the first place of the line-up, the record's first role is put
    // there. This changes the stored line-up, not just the display.
    if (!character) {
        record.setCurRoleId(record.getFirstRoleId(), lineup, 0);
        character = findRecord(record.m_characterDataMap, record.getFirstRoleId());
    }
    if (character) m_characterInfoId = character->m_infoId;
    m_bar.setCharacterInfo(character, RoleLevelNodeType::Result);
}

void TeamExpGain::add(int experience) {
    GameRecord& record = *GameRecord::getInstance();
    const TeamRise rise = RecordHelper::getInstance()->changeTeamExp(experience);
    m_change.levelBefore = rise.before.level;
    m_change.levelAfter = rise.after.level;
    // Both values start equal. infoAfter is replaced only when the server request succeeds, so
    // after a failed one the window shows no gain.
    m_change.infoBefore = m_change.infoAfter = record.getVisualBattlePoint(true);
    m_change.energyBefore = record.getEnergyNum();

    const int needed = rise.after.missing();
    m_bar.setAddExpLabelStr(needed < 1 ? localized("id_yimanji")
                                       : localized("id_Exp_add_%d_%d", rise.after.experience, needed));
    m_bar.setLevel(rise.before.level);
    // The record already holds the final state; the bar starts again from the old level and
    // percentage to play the way there.
    m_bar.levelUpToPercent(rise.after.percent(), rise.levels(), rise.before.percent());
}

void TeamExpGain::onLevelReached(int level) {
    // A failure can be answered, and the request then succeed when it is sent again.
    const auto isAnswered = std::make_shared<bool>(false);
    WebServersStages::getPreSuccessCharPropsData(
        m_stars, [this, held = RefPtr<Node>(&m_screen), level, isAnswered](bool isOk) {
            // Only the first answer counts, which is why the flag is shared between calls. The
            // held screen keeps this object alive until then, and an answer after the screen has
            // left the stage is dropped.
            if (std::exchange(*isAnswered, true) || !held->isRunning()) return;
            if (isOk) m_change.infoAfter = GameRecord::getInstance()->getVisualBattlePoint(true);
            AudioManager::getInstance()->playSoundEffectOnce("levelup", true);
            _showLevelUpUI(level);
        });
}

void TeamExpGain::_showLevelUpUI(int level) {
    const auto next = [this, held = RefPtr<Node>(&m_screen), level] { goOnAfterLevelUp(level); };
    // Self-play skips the window. The step runs later from the scheduler, so it holds the screen,
    // and this object with it.
    if (playsItself()) return Node::scheduler().runOnMainThread(next);
    m_change.energyAfter = GameRecord::getInstance()->getEnergyNum();
    // The window lies in the screen: holding that would keep both for good.
    showWindow(TeamLevelUpLayer::create(m_change, [this, level] { goOnAfterLevelUp(level); }));
}

void TeamExpGain::goOnAfterLevelUp(int level) {
    // The bar waits for this call. Without a skill to show it comes at once, otherwise when the
    // hint is closed.
    const auto resume = [this] { m_bar.setIsUpdateExp(true); };
    const std::string skill = skillUnlockedAt(m_characterInfoId, level);
    if (skill.empty() || playsItself())
        resume();
    else
        showUnlockSkillUIHint(skill, resume);
    showVisibleBattlePointChangeEffect(true);
}

}  // namespace Orvanta
