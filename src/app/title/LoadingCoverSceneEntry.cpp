/*
 * Takes the player from the chosen server to the first scene that can be played. Entering loads
 * the record, asks the server and then the mails, and ends in the DataLoading state. Later the
 * record decides between the prologue, the first stage and the town, and the chosen scene is kept
 * as the target while the bar shows its loading. The loaders drive that scene by hand until
 * LoadingUI is complete and a short pause is over, then give it to the Director. Requests to the
 * server hold a reference to the title scene, so it is still there when they answer.
 */
#include "app/loading/LoadingUI.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AppActivity.h"
#include "app/start/GameIniter.h"
#include "app/title/LoadingCoverScene.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/Logging.h"
#include "core/player/GlobalObservableCenter.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/director/Director.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/scene/Scene.h"
#include "engine/ui/LoadingBar.h"
#include "features/activities/missions/MissionManager.h"
#include "features/social/mail/MailData.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/WebServers.h"
#include "server/transport/WebServerWaitUI.h"
#include "stages/session/OVTransitionFade.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

constexpr const char* kFirstStage = "stage1";
// The full bar stays for a moment, once in a run and before the first stage.
constexpr float kHandoverPause = 0.1f;
float s_handoverCountdown = kHandoverPause;

// Changes the countdown, so it may be called once a frame. At 0.016 seconds a frame, 0.1 is used
// up in the seventh complete frame. Afterwards the countdown stays below zero, and later handovers
// are due as soon as the loading is complete, unless enterFirstStage() sets it anew.
bool isHandoverDue(float dt) {
    if (!LoadingUI::getInstance()->isComplete()) return false;
    s_handoverCountdown -= dt;
    return s_handoverCountdown < 0;
}

bool hasAccount() {
    return !WebServers::getInstance()->getAccountName().empty();
}

// A channel that loses its account while the player is in the game asks for a new start.
void watchChannelAccount() {
    if (!YSDKInterface::isEnabled()) return;
    YSDKInterface::getInstance()->setErrorHandler([](const YSDKInterface::ErrorMsg& error) {
        ConfirmNoticeLayer* notice = ConfirmNoticeLayer::create(localized(error.message));
        if (!notice) return;
        // Both buttons restart: the account is gone, so there is nothing to go back to. The
        // "logout" command is picked up by takeLogoutCommand() when the login starts again.
        notice->m_confirmCallback = notice->m_cancelCallback = [] { restartAppWithCommand("logout"); };
        showWindow(notice);
    });
}

void prepareFirstStageTasks() {
    const StageInfo* stage =
        StageInfoConfigManager::getInstance()->getStageInfoByStageName(kFirstStage, false);
    MissionManager::getInstance()->prepareStageTasks(kFirstStage, *stage);
}

}  // namespace

void LoadingCoverScene::_enterGame() {
    // The flag covers the whole chain up to finishEntering(). A second tap meanwhile just closes
    // the waiting window and sends no second request.
    if (s_isEntering) return WebServerWaitUI::getUI()->hideForUI();
    s_isEntering = true;
    GameRecord::s_curServerId = m_selectedServerId;
    GameRecord::getInstance()->load();
    WebServers::getInstance()->enterGame(m_selectedServerId, [cover = RefPtr(this)](bool isOk) {
        if (isOk) return cover->askForMails();
        // Cleared on refusal too, or no further server could be entered.
        s_isEntering = false;
        showCommonAlert("", localized("id_not_select_server"), nullptr, false);
        cover->m_isSelectionOpen = true;
        WebServerWaitUI::getUI()->hideForUI();
    });
}

// The game goes on without mails when they can't be had.
void LoadingCoverScene::askForMails() {
    WebServers::getMailDataForLogin(
        [cover = RefPtr(this)](bool, const WebServers::MailMap& mails) { cover->finishEntering(mails); });
}

void LoadingCoverScene::finishEntering(const std::map<std::string, MailData>& mails) {
    s_isEntering = false;
    GameRecord* record = GameRecord::getInstance();
    // An empty answer leaves the mails of the loaded record in place. The map is set before
    // save(), so new mails are stored with the record.
    if (!mails.empty()) record->m_mailDataMap = mails;
    record->save();
    m_serverSelectNode->setVisible(false);
    setState(CoverState::DataLoading);
    s_isGameEntered = true;
    WebServerWaitUI::getUI()->hideForUI();
    ThirdPlugin::getInstance()->enterGameSuccess();
    // Comes after the login, whose own error handler shows just a notice; from here on an error
    // leads to a restart.
    watchChannelAccount();
}

void LoadingCoverScene::loadRecordAndConfig() {
    SpriteFrameCache::instance().addSheet("Emotion/Emotion.plist", "Emotion/Emotion.png");
    // Ids start at 0, so a negative one means that the record has no character. Without an account
    // that is a new player, who gets the prologue; with an account the record is refused.
    if (GameRecord::getInstance()->getFirstRoleId() >= 0) {
        WebServers::updateNetworkConfigData([cover = RefPtr(this)](bool) { cover->onConfigReceived(); });
    } else if (hasAccount()) {
        refuseRecordWithoutRole();
    } else {
        enterPrologue();
    }
}

// Nothing can be played with such a record; another account or server may do.
void LoadingCoverScene::refuseRecordWithoutRole() {
    LogError("login", "the server's record has no character");
    showCommonAlert(
        "", localized("id_record_without_role"), [] { GameIniter::getInstance()->jumpToLoginSceneImp(); },
        true);
}

void LoadingCoverScene::enterPrologue() {
    StageGlobalInfoManager* session = StageGlobalInfoManager::renew();
    GameRecord::getInstance()->setCurRoleId(0, StageType::Normal, 0);
    prepareTarget(session->enterPrologue(), CoverState::BattleLoading);
}

// The player may have logged out meanwhile.
void LoadingCoverScene::onConfigReceived() {
    if (m_state != CoverState::RecordAndConfig) return;
    const bool isBeginner = StageRecordManager::getInstance()->getMaxUnlockStageIdx() <= 1;
    // Asked before enterFirstStage() marks the prologue as passed.
    if (isBeginner && GameRecord::getInstance()->isFirstInGame()) {
        enterFirstStage();
    } else if (!s_isFirstStageEntered) {
        enterTown();
    }
}

void LoadingCoverScene::enterFirstStage() {
    GameRecord::getInstance()->alreadyPassPrologue();
    prepareTarget(StageGlobalInfoManager::renew()->enterFirstStage(), CoverState::BattleLoading);
    // The countdown may have been used up by the prologue's handover, so the pause is set again
    // for the first stage.
    s_handoverCountdown = kHandoverPause;
    prepareFirstStageTasks();
    // Keeps later calls of onConfigReceived() from opening the town over the first stage.
    s_isFirstStageEntered = true;
}

void LoadingCoverScene::enterTown() {
    prepareTarget(StageGlobalInfoManager::renew()->enterUIStage("zhucheng", UIWorldSceneType::Town, true),
                  CoverState::TownLoading);
}

void LoadingCoverScene::prepareTarget(Scene* target, CoverState state) {
    // Stored before the state changes, since the loaders do nothing without a target.
    m_target = target;
    setState(state);
}

void LoadingCoverScene::loadBattle(float dt) {
    if (!m_target) return;
    // The prologue is played without an account, and then the observers aren't told.
    if (hasAccount()) GlobalObservableCenter::getInstance()->notifyGameInited();
    // The target isn't the running scene yet, so its frame has to be updated from here.
    if (GameFrame::s_pCurFrame) GameFrame::s_pCurFrame->update(dt);
    // The exchange empties m_target, so the scene is replaced once and the next call returns at
    // the top.
    if (isHandoverDue(dt)) Director::instance().replaceScene(std::exchange(m_target, nullptr));
    LoadingUI::getInstance()->update(dt);
    showTargetProgress(dt);
}

void LoadingCoverScene::loadTown(float dt) {
    if (!m_target) return;
    GlobalObservableCenter::getInstance()->notifyGameInited();
    if (MainTownScene* town = MainTownScene::getSelf()) town->update(dt);
    if (isHandoverDue(dt)) {
        // The local reference holds the town until the fade has been given it. If the jump to the
        // login goes first, the town is dropped here and not shown.
        const RefPtr<Scene> target = std::exchange(m_target, nullptr);
        if (!GameIniter::getInstance()->checkAsyncJumpToLoginSceneInLoginScene())
            Director::instance().replaceScene(OVTransitionFade::create(2, target));
    }
    LoadingUI::getInstance()->update(dt);
    showTargetProgress(dt);
}

void LoadingCoverScene::showTargetProgress(float dt) {
    constexpr float kMost = 98;
    constexpr float kTipSeconds = 0.8f;
    const LoadingUI* loading = LoadingUI::getInstance();
    // With a base fraction of 0.4 and a loading at 50 the bar stands at 40 + 50 * 0.6 = 70. A
    // complete loading would give 100 and is held at 98; the town alone is then shown as full.
    float percent = std::min(m_baseFraction * 100 + loading->getPercent() * (1 - m_baseFraction), kMost);
    if (m_state == CoverState::TownLoading && loading->isComplete()) percent = 100;
    m_loadingBar->setPercent(percent);
    if (m_state == CoverState::BattleLoading)
        log(createStringFromFormat("##################cur: %f", percent));

    m_targetTipsTimer += dt;
    if (m_targetTipsTimer <= kTipSeconds) return;
    m_targetTipsTimer = 0;
    _showRandomTips();
}

}  // namespace Orvanta
