/*
 * Wires a keyboard to the older menu so that single keys start tables, shows, stages and server
 * calls. Two tables map key codes to actions, one run on press for function keys, one on release
 * for digits and letters, and a shared wrapper looks the key up. The listener is registered with
 * the menu as its node, and some actions keep a reference to that menu, so they must not run after
 * it is gone.
 */
#include "town/oldmenu/OldMenuKeys.h"

#include <map>

#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/windows/FrontWindow.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "player/items/RewardNoticeUI.h"
#include "player/items/RewardNotices.h"
#include "record/StringDefine.h"
#include "record/types/LeaderBoardData.h"
#include "server/functions/WebServersPlayer.h"
#include "server/functions/WebServersRaids.h"
#include "server/functions/WebServersRanks.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {
namespace {

using Keys = std::map<KeyCode, std::function<void()>>;

// Counts from 1 and relies on consecutive key codes: functionKey(3) is f1 + 3 - 1, two codes after
// F1.
KeyCode functionKey(int number) {
    return static_cast<KeyCode>(static_cast<int>(KeyCode::f1) + number - 1);
}

KeyCode digitKey(int digit) {
    return static_cast<KeyCode>(static_cast<int>(KeyCode::digit0) + digit);
}

// Takes lower-case letters: 'e' - 'a' is 4, so 'e' lands four codes after KeyCode::a.
KeyCode letterKey(char letter) {
    return static_cast<KeyCode>(static_cast<int>(KeyCode::a) + letter - 'a');
}

void reloadTables() {
    SkillInfoReader::getInstance()->parseSkillInfo();
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    config.loadSkinXML();
    config.loadCharacterEntXML();
    config.loadNpcEntXML();
    config.loadVisualEffectDesc("");
}

void playGuide(MainSceneNew& menu) {
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    // Set before the drama starts, so that the menu is already its helper at the first step.
    dramas.m_curGuideHelper = &menu;
    dramas.startPlayWorldDrama("data/drama/guide_mainScene1.txt");
}

void enterRaidHub() {
    WebServersRaids::getRaidStageNameMap(ifStillHere([](bool) {
        StageGlobalInfoManager::ensure()->enterUIStage("GroupPveStage", UIWorldSceneType::RaidHub, false);
    }));
}

void logOwnRank() {
    WebServersRanks::getSelfRank(StringDefine::LEADER_STAGE_PROCESS, [](const std::string&, int rank, int) {
        LogDebug("rank", std::to_string(rank).c_str());
    });
}

void logLeaders() {
    // The success flag is ignored; a reply without rows logs nothing.
    const auto print = [](bool, const std::string& board, const std::vector<LeaderBoardData>& rows) {
        for (const LeaderBoardData& row : rows)
            LogDebug(board.c_str(), (row.name + " " + std::to_string(row.score)).c_str());
    };
    WebServersRanks::getLeaderBoardData(StringDefine::LEADER_STAGE_PROCESS, 0, 10, print);
}

// The handler keeps its own copy of the table, because the one passed in is a temporary that ends
// with the assignment. A key without an entry does nothing.
auto runBy(const Keys& keys) {
    return [keys](KeyCode key, Event*) {
        if (const auto* action = findRecord(keys, key)) (*action)();
    };
}

}  // namespace

void listenToDeveloperKeys(MainSceneNew& menu) {
    using Type = MainSceneNew::UnlockType;
    KeyListener* listener = KeyListener::create();
    listener->onKeyPressed = runBy({
        {functionKey(1),
         [] { showChargeRewardNotice(localized("FirstCharge Gift"), "gift1", nullptr, false); }},
        {functionKey(2),
         [] {
             showRewards({"rw_gold_l", "rw_gold_m"});
         }},
        {functionKey(3), MainSceneNew::jumpToThisScene},
        {functionKey(5), reloadTables},
        {functionKey(11), [&menu] { playGuide(menu); }},
        {functionKey(12), enterRaidHub},
    });
    // Kept apart from the presses: these run once the key is let go.
    listener->onKeyReleased = runBy({
        {digitKey(1), [&menu] { menu.showFuncUnlockEffect(Type::Forge); }},
        {digitKey(2), [&menu] { menu.showFuncUnlockEffect(Type::Policy); }},
        {digitKey(3), [&menu] { menu.showFuncUnlockEffect(Type::Achievement); }},
        {letterKey('e'),
         [] { WebServersRanks::reportScore(StringDefine::LEADER_TOTAL_FIGHT, 5000, [](bool) {}); }},
        {letterKey('q'), logOwnRank},
        {letterKey('r'), [] { WebServersPlayer::setRecordName("name", [](bool) {}); }},
        {letterKey('w'), logLeaders},
    });
    Node::events().addListener(listener, &menu);
}

}  // namespace Orvanta
