/*
 * Takes the player into the chosen server and from there into the prologue, the first stage or the
 * town. _enterGame loads the local record, enters the server, fetches the mails and sets
 * DataLoading. When that is done, loadRecordAndConfig picks the scene to open, and prepareTarget
 * stores it and sets a loading state. The cover then calls loadBattle or loadTown each frame until
 * LoadingUI is complete and the stored scene replaces the title screen. The static flags outlast a
 * title screen and are cleared by forget.
 */
#include "app/title/GameEntry.h"

#include "app/loading/LoadingUI.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/channels/YSDKInterface.h"
#include "app/platform/java/AppActivity.h"
#include "app/start/GameIniter.h"
#include "app/title/LoadingCoverScene.h"
#include "app/title/ServerSelection.h"
#include "app/title/leavePrologue.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/Logging.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/director/Director.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/scene/Scene.h"
#include "engine/ui/LoadingBar.h"
#include "features/activities/missions/MissionManager.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/CharacterData.h"
#include "record/types/MailData.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersConfig.h"
#include "server/transport/ScreenWait.h"
#include "stages/session/OVTransitionFade.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

constexpr const char* kFirstStage = "stage1";
// The full bar stays for a moment, once in a run and before the first stage.
constexpr float kHandoverPause = 0.1f;
float s_handoverCountdown = kHandoverPause;

// The countdown runs only once loading is complete. With frames of 0.04 s it goes from 0.1 to
// 0.06, 0.02 and -0.02, so the third call is due. It then stays below zero, and later handovers
// are due as soon as loading completes, unless enterFirstStage sets it again.
bool isHandoverDue(float dt) {
    if (!LoadingUI::getInstance()->isComplete()) return false;
    s_handoverCountdown -= dt;
    return s_handoverCountdown < 0;
}

bool hasAccount() {
    return !serverSession().getAccountName().empty();
}

// A channel that loses its account while the player is in the game asks for a new start.
void watchChannelAccount() {
    if (!YSDKInterface::isEnabled()) return;
    YSDKInterface::getInstance()->setErrorHandler([](const YSDKInterface::ErrorMsg& error) {
        ConfirmNoticeLayer* notice = ConfirmNoticeLayer::create(localized(error.message));
        if (!notice) return;
        // Both buttons restart the app, so closing the notice can't lead back into the game.
        notice->m_confirmCallback = notice->m_cancelCallback = [] { restartAppWithCommand("logout"); };
        showWindow(notice);
    });
}

// Server and package may come from different hands.
bool isLeaderUnknown() {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    // A record without a current leader passes here; only a leader whose id the package's tables
    // lack counts as unknown.
    return leader && !ConfigDataManager::getInstance()->getCharacterEntInfoById(leader->m_infoId);
}

void prepareFirstStageTasks() {
    const StageInfo* stage = StageInfoConfigManager::getInstance()->getStageInfoByStageName(kFirstStage);
    MissionManager::getInstance()->prepareStageTasks(kFirstStage, *stage);
}

}  // namespace

GameEntry::GameEntry(LoadingCoverScene& cover) : m_cover(cover), m_layout(cover.getLayout()) {}

// Defined here because the header only declares Scene, and releasing m_target needs the full type.
GameEntry::~GameEntry() = default;

// Without this a new title screen would keep the login closed, since showLoginUI does nothing
// while the game counts as entered.
void GameEntry::forget() {
    s_isEntering = false;
    s_isGameEntered = false;
    s_isFirstStageEntered = false;
}

void GameEntry::_enterGame() {
    // A second tap while the server's answer is out ends here. The flag is cleared on refusal or
    // in finishEntering.
    if (std::exchange(s_isEntering, true)) return;
    const int server = m_cover.serverSelection().getSelectedId();
    // The server id is set before load, so that the record is loaded with the new server already
    // current.
    GameRecord::s_curServerId = server;
    GameRecord::getInstance()->load();
    // The callback holds the cover, which owns this object, so both live until the answer comes.
    // It also holds the screen wait for that time.
    serverSession().enterGame(server, [this, wait = ScreenWait(), held = RefPtr(&m_cover)](bool isOk) {
        if (isOk) return askForMails();
        s_isEntering = false;
        showNotice(localized("id_not_select_server"));
        m_cover.serverSelection().reopen();
    });
}

// The game goes on without mails when they can't be had.
void GameEntry::askForMails() {
    ServerSession::getMailDataForLogin(
        [this, wait = ScreenWait(), held = RefPtr(&m_cover)](bool, const ServerSession::MailMap& mails) {
            finishEntering(mails);
        });
}

void GameEntry::finishEntering(const std::map<std::string, MailData>& mails) {
    s_isEntering = false;
    GameRecord* record = GameRecord::getInstance();
    // An empty answer leaves the mails of the record as they are; any other replaces the whole
    // map, and save then stores it.
    if (!mails.empty()) record->m_mailDataMap = mails;
    record->save();
    m_layout.serverSelectNode->setVisible(false);
    m_cover.setState(CoverState::DataLoading);
    s_isGameEntered = true;
    ThirdPlugin::getInstance()->enterGameSuccess();
    watchChannelAccount();
}

void GameEntry::loadRecordAndConfig() {
    SpriteFrameCache::instance().addSheet("Emotion/Emotion.plist", "Emotion/Emotion.png");
    // A negative id means that the record has no character. With an account that is an error;
    // without one the player is new and gets the prologue.
    if (GameRecord::getInstance()->getFirstRoleId() >= 0) {
        WebServersConfig::updateNetworkConfigData(
            [this, held = RefPtr(&m_cover)](bool isOk) { onConfigAnswer(isOk); });
    } else if (hasAccount()) {
        refuseRecordWithoutRole();
    } else {
        enterPrologue();
    }
}

// Nothing can be played with such a record; another account or server may do.
void GameEntry::refuseRecordWithoutRole() {
    LogError("login", "the server's record has no character that the package knows");
    showCommonAlert(
        "", localized("id_record_without_role"), [] { GameIniter::getInstance()->jumpToLoginSceneImp(); },
        true);
}

void GameEntry::enterPrologue() {
    StageGlobalInfoManager* session = StageGlobalInfoManager::renew();
    GameRecord::getInstance()->setCurRoleId(0, StageType::Normal, 0);
    Scene* prologue = session->enterPrologue();
    // A package may have none.
    if (!prologue) return leavePrologue();
    prepareTarget(prologue, CoverState::BattleLoading);
}

// The player may have logged out meanwhile, or leave a server that has none.
void GameEntry::onConfigAnswer(bool isOk) {
    // A late answer must not pull the title screen out of a state it has since moved to.
    if (m_cover.getState() != CoverState::RecordAndConfig) return;
    if (!isOk) return void(GameIniter::getInstance()->jumpToLoginSceneImp());
    if (isLeaderUnknown()) return refuseRecordWithoutRole();
    // A beginner has unlocked index 1 at most and is in the game for the first time; index 2
    // already leads to the town. Once the first stage has been entered, the town is not opened
    // from here until forget clears the flag.
    const bool isBeginner = StageRecordManager::getInstance()->getMaxUnlockStageIdx() <= 1;
    if (isBeginner && GameRecord::getInstance()->isFirstInGame()) {
        enterFirstStage();
    } else if (!s_isFirstStageEntered) {
        enterTown();
    }
}

void GameEntry::enterFirstStage() {
    GameRecord::getInstance()->alreadyPassPrologue();
    Scene* stage = StageGlobalInfoManager::renew()->enterFirstStage();
    // The record may name a special event that this version doesn't have.
    if (!stage) return enterTown();
    prepareTarget(stage, CoverState::BattleLoading);
    // An earlier handover may have used the countdown up, so it is filled again for this one.
    s_handoverCountdown = kHandoverPause;
    prepareFirstStageTasks();
    s_isFirstStageEntered = true;
}

void GameEntry::enterTown() {
    prepareTarget(StageGlobalInfoManager::renew()->enterUIStage("zhucheng", UIWorldSceneType::Town, true),
                  CoverState::TownLoading);
}

// The reference keeps the scene alive until the handover, and the state makes the cover call the
// matching load function each frame.
void GameEntry::prepareTarget(Scene* target, CoverState state) {
    m_target = target;
    m_cover.setState(state);
}

void GameEntry::loadBattle(float dt) {
    // The state doesn't change after the handover, so calls may still come; the emptied target
    // stops them.
    if (!m_target) return;
    if (hasAccount()) GlobalObservableCenter::getInstance()->notifyGameInited();
    // The battle's scene is not running yet, so its frame has to be driven from here.
    if (GameFrame::s_pCurFrame) GameFrame::s_pCurFrame->update(dt);
    if (isHandoverDue(dt)) Director::instance().replaceScene(std::exchange(m_target, nullptr));
    LoadingUI::getInstance()->update(dt);
    showTargetProgress(dt);
}

void GameEntry::loadTown(float dt) {
    if (!m_target) return;
    GlobalObservableCenter::getInstance()->notifyGameInited();
    if (MainTownScene* town = MainTownScene::getSelf()) town->update(dt);
    if (isHandoverDue(dt)) {
        // The target is taken out first, so it is given up even when a jump to the login is due
        // instead.
        const RefPtr<Scene> target = std::exchange(m_target, nullptr);
        if (!GameIniter::getInstance()->checkAsyncJumpToLoginSceneInLoginScene())
            Director::instance().replaceScene(OVTransitionFade::create(2, target));
    }
    LoadingUI::getInstance()->update(dt);
    showTargetProgress(dt);
}

void GameEntry::showTargetProgress(float dt) {
    constexpr float kMost = 98;
    constexpr float kTipSeconds = 0.8f;
    const LoadingUI* loading = LoadingUI::getInstance();
    const float base = m_cover.getBaseFraction();
    // The next scene fills what the base leaves free. With base 0.4 and 50 percent loaded this is
    // 40 + 50 * 0.6 = 70. The limit of 98 holds for a battle to the end, while a complete town
    // shows 100.
    float percent = std::min(base * 100 + loading->getPercent() * (1 - base), kMost);
    if (m_cover.getState() == CoverState::TownLoading && loading->isComplete()) percent = 100;
    m_layout.loadingBar->setPercent(percent);
    if (m_cover.getState() == CoverState::BattleLoading)
        log(createStringFromFormat("##################cur: %f", percent));

    m_tipsTimer += dt;
    if (m_tipsTimer <= kTipSeconds) return;
    m_tipsTimer = 0;
    m_cover._showRandomTips();
}

}  // namespace Orvanta
