/*
 * Decides when bulletins, push commands and announcements may reach the player, and shows them.
 * The checks build on each other: the town must be on stage with no window waiting, and depending
 * on the caller the tutorial must be done or no drama, scene change or loading may be going on. A
 * bulletin that comes at a bad moment is kept for a later call. Announcements run as actions on a
 * host node and keep their count in the game record.
 */
#include "town/hub/TownNews.h"

#include <cstdlib>

#include "app/loading/LoadingUI.h"
#include "app/platform/services/PushKit.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "config/OnlineConfig.h"
#include "core/base/FindRecord.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "features/social/chat/ChatMgr.h"
#include "modes/pve/PveMainScene.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/types/SystemBroadcastData.h"
#include "server/ServerSession.h"
#include "town/hub/MainTownScene.h"
#include "town/windows/TextBulletinUI.h"
#include "town/windows/WebViewBulletinUI.h"

namespace Orvanta {
namespace {

// Shorter addresses and texts stand for none.
constexpr std::size_t kShortestBulletin = 4;
constexpr int kEnergyTab = 6;
constexpr int kRewardsTab = 42;
constexpr int kRollTextPriority = 10005;

// The town may be kept in memory while another scene is on stage, so its existence alone isn't
// enough.
bool isTownUncovered() {
    const MainTownScene* town = MainTownScene::getSelf();
    return town && town->isRunning() && ModuleUI::s_waitingStack.empty();
}

bool isTownQuiet() {
    return isTownUncovered() && getIsGuideDramaDone();
}

bool canShowBulletin() {
    return isTownIdle() && getIsGuideDramaDone();
}

// Looks the broadcast up in the record on each run, so the record's own count sets the limit. A
// repeating action goes on after that but shows nothing more.
void showBroadcast(int priority) {
    SystemBroadcastData* broadcast =
        findRecord(GameRecord::getInstance()->m_systemBroadcastDataMap, priority);
    if (!broadcast || broadcast->shownTimes >= broadcast->maxShowTimes) return;
    ++broadcast->shownTimes;
    // Type 0 rolls across the screen, where priority 3 becomes 10008; other types go to the chat
    // as a system message.
    if (broadcast->showType == 0)
        return OverlapHint::showRollText(broadcast->msg, priority + kRollTextPriority);
    ChatMgr::getInstance()->pushSystemMessage(localized("id_init_gm_name"), "[]" + broadcast->msg,
                                              ChatMessageType::Text);
}

}  // namespace

bool isTownIdle() {
    return isTownUncovered() && !Director::instance().isSceneChangePending() &&
           !DramaManager::getGlobalDramaManager()->isDramaPlaying() && !LoadingUI::getInstance()->isRunning();
}

bool checkAndShowWebBulletinUI() {
    ServerSession& servers = serverSession();
    if (servers.getWebBulletinURL().size() < kShortestBulletin || !canShowBulletin()) return false;
    showWebViewBulletinWithUrl(servers.getWebBulletinURL());
    // Clearing the address makes the next call answer false until the servers give a new one.
    servers.setWebBulletinURL("");
    return true;
}

bool checkAndShowTextBulletinUI() {
    static bool isDone = false;
    if (isDone) return false;
    const std::string text = OnlineConfig::getInstance()->getString("textBulletin", "");
    // A text that is too short ends the matter for this run, whereas a busy town leaves the flag
    // unset, so a later call tries again.
    isDone = text.size() < kShortestBulletin;
    if (isDone || !canShowBulletin()) return false;
    TextBulletinUI::showBulletin(text);
    return isDone = true;
}

void routePushCommand() {
    // The check comes before the command is fetched, so a busy town doesn't take a command that it
    // couldn't follow.
    if (!isTownQuiet()) return;
    const std::string command = PushKit::getInstance()->fetchCacheCommand();
    constexpr std::string_view kActivity = "open$activity:";
    if (command == "Energy") return MainTownScene::showActivityLayer(kEnergyTab);
    if (command == "pub_boss:0" || command.starts_with("open$pub_boss:0"))
        return PveMainScene::jumpToThisScene(PVE_BOSS_TAB);
    // What follows the prefix is the tab's number: "open$activity:12" opens tab 12.
    if (command.starts_with(kActivity))
        return MainTownScene::showActivityLayer(Value(command.substr(kActivity.size())).asInt());
    if (command.starts_with("open$rewards_ac")) return MainTownScene::showActivityLayer(kRewardsTab);
    if (command.starts_with("open$gacha")) return MainTownScene::showGachaUI();
    if (command.starts_with("open$study_room")) return MainTownScene::showStudyRoomUI();
}

void startSystemBroadcasts(Node& host) {
    // The loop walks a copy, as showing a broadcast changes the record's map entries.
    const auto broadcasts = GameRecord::getInstance()->m_systemBroadcastDataMap;
    for (const auto& [id, broadcast] : broadcasts) {
        if (broadcast.shownTimes >= broadcast.maxShowTimes) continue;
        const auto show = [priority = broadcast.priority] { showBroadcast(priority); };
        // Below 1 it shows once, now. Otherwise it shows at once and then after each pause: with
        // 30 seconds and a limit of 3, a fresh one shows at 0, 30 and 60 seconds.
        if (broadcast.perShowTime < 1)
            show();
        else
            host.runAction(actions::repeatForever(actions::sequence(
                {actions::call(show), actions::delay(static_cast<float>(broadcast.perShowTime))})));
    }
}

}  // namespace Orvanta
