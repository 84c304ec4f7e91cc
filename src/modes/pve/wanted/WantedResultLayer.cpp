/*
 * Shows how a wanted stage ended, reports it to the server and leads back to the wanted tab. Two
 * things run side by side: the title, the caption and then the rewards with the tap to leave, and
 * the report, whose answer settles the stage's yield. They meet in m_exit, which gets the tap
 * through leave and the answer through onAnswer.
 */
#include "modes/pve/wanted/WantedResultLayer.h"

#include "battle/ui/BattleExits.h"
#include "battle/ui/results/WinReport.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "modes/pve/wanted/showWantedReward.h"
#include "record/GameRecord.h"
#include "record/types/WantedData.h"
#include "server/ServerSession.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

bool WantedResultLayer::init(bool isWin) {
    Armature *title = nullptr, *caption = nullptr;
    if (!initResult("UI/WantedUI/wantedResultLayer.csb",
                    {bind("resultArm", title), bind("labelArm", caption)}))
        return false;
    // Must come before _uploadDataToServer, which sends the id; _showRewardInfo needs it later,
    // after the animations.
    if (findStageSession()) m_wantedId = stageSession().getCurEnterWantedId();
    caption->setVisible(false);
    playVictory(*title, [this, caption] {
        audio_utils::playUISound("stageVictoryTreasure");
        playCaption(*caption, "Xs_Zhanlipin", [this] { _showRewardInfo(); });
    });
    if (isWin)
        AudioManager::getInstance()->playBgSound("stageSuccessed", true, true);
    else
        audio_utils::playUISound("stageFailed");
    _uploadDataToServer();
    return true;
}

void WantedResultLayer::_showRewardInfo() {
    awaitTap(kDesignSize.width / 2, 24)->setColor({166, 166, 166});
    // If the record no longer has the mission, the rewards are left out but the tap still leads
    // on.
    if (const WantedData* mission = GameRecord::getInstance()->getWantedDataById(m_wantedId))
        showWantedReward(*ChildBinder(m_rootNode).g<Node*>("rewardNode"), mission->rewardId,
                         {.iconSide = 50, .fontSize = 26, .distance = 15});
}

void WantedResultLayer::onAwaitedTap() {
    AudioManager::getInstance()->stopAll();
    m_exit.leave([] {
        closeBattle();
        goTo(BattleExit::wantedTab);
    });
}

void WantedResultLayer::_uploadDataToServer() {
    ServerSession::reportWantedStage(m_wantedId, [this, held = RefPtr(this)](bool isOk) {
        if (isOk) {
            applyPendingChanges();
        } else {
            forfeitYield();
        }
        // Called for a failed report too, so that the exit learns of the answer in either case.
        m_exit.onAnswer();
    });
}

}  // namespace Orvanta
