// Mines, friends and other players.
#include "engine/base/Clock.h"
#include "features/guild/goldmine/GoldMineStealResultLayer.h"
#include "journeys/deeds/Doer.h"
#include "modes/pvp/arena/RankRewardLayer.h"
#include "modes/pvp/worldmatch/WorldMatchMainScene.h"

namespace Orvanta {
namespace {

// Made by calls to the server, in this order: the guild must exist before juno can join it.
// `ForcesMemberIntoMine` then finds Juno among the members and fights her for the mine.
const std::vector<Call> kClan{{kVeteran, "createGuild", R"({"id": "Otters", "icon": "4"})"},
                              {kVeteran, "addGuildMember", R"({"id": "juno"})"}};
// Friends are keyed by id, in small letters, while the steps look for the name on show: `odo`
// here, "Odo" in `HiresForMine`.
const std::string kWithOdo = R"({"friends": {"odo": {"req_time": 0}}})";
// For `RobsGuardedMine`, which looks for Mira's mine among those of friends and has to fight
// before it gets anything.
const std::string kWithMira = R"({"friends": {"mira": {"req_time": 0}}})";

// The way to the list of opponents, which the arena rows continue with `onward`: `FileNode_1` for
// the fight to win and `FileNode_3` for the one to lose. Both results go to `commitPvpResult`.
const std::vector<Step> kOpponents{
    enter("pvp", "Text_Rank"), [](Doer& player) { player.tapAt(Screen::middleOf(player.find("fightArm"))); },
    pause(2)};

// One button can stand for several deeds, and the data tells them apart. `mine1/work-btn` begins
// the work in `WorksMine`, but in `HarvestsMine` the work ended at time 1, long ago, so the same
// tap brings in the copper. On a friend's mine it steals. `HarvestsMine` is also picked by name in
// `KnownRewardsTest.cpp`, so a new name has to go there as well.
const Deeds kSocial{
    {"UpgradesMine",
     {"oreUpgrade"},
     {enter("jinkuang", "mine1/work-btn"), "mine1/upgrade-btn", pause()},
     {"upgradeBtn"},
     R"({"materialMap": {"Ore_1": 90, "Wood_1": 90}})"},
    {"StealsFromMine",
     {"oreSteal"},
     {enter("jinkuang", "mine1/work-btn"), beside("Torin", "ItemBox"), pause(2)},
     {"mine1/work-btn"},
     R"({"friends": {"torin": {"req_time": 0}}, "curOreStealTimes": 4})",
     Deed::Again::nextDay},
    {"WorksMine",
     {"oreMining"},
     {enter("jinkuang", "mine1/work-btn"), "mine1/work-btn"},
     {"self-btn"},
     "{}",
     Deed::Again::never},
    {"HiresForMine",
     {"oreHireMining"},
     {enter("jinkuang", "mine1/work-btn"), "mine1/work-btn", pause(), beside("Odo", "hire-btn")},
     {"confirmBtn"},
     kWithOdo,
     Deed::Again::never},
    {"ForcesMemberIntoMine",
     {"oreImpressMiningReport"},
     {enter("jinkuang", "mine1/work-btn"), "mine1/work-btn", pause(), "head-btns-node/2",
      beside("Juno", "fight-btn"), "confirmBtn"},
     {fellAllUntil<GoldMineStealResultLayer>()},
     "{}",
     Deed::Again::never,
     kClan},
    {"RobsGuardedMine",
     {"oreGetStealReward"},
     {enter("jinkuang", "mine1/work-btn"), beside("Mira", "ItemBox"), pause(2), "mine1/work-btn"},
     {fellAllUntil<GoldMineStealResultLayer>()},
     kWithMira,
     Deed::Again::never},
    {"HarvestsMine",
     {"oreHarvest"},
     {enter("jinkuang", "mine1/work-btn")},
     {"mine1/work-btn"},
     R"({"ore": {"info": {"1": {"end_time": 1, "earn_copper": 500}}}})",
     Deed::Again::never},

    {"AddsFriend",
     {"addFriend"},
     {"friendBtn", "add-friend-bwl", beside("Bram", "add-btn")},
     {"Confirm"},
     "{}",
     Deed::Again::never},
    {"PartsWithFriend",
     {"delFriend"},
     {"friendBtn", pause(), beside("Bram", "delete-btn")},
     {"OK"},
     R"({"friends": {"bram": {"req_time": 1704110400}}})",
     Deed::Again::never},
    {"GivesEnergyToAll",
     {"giftAllFriendEnergy"},
     {"friendBtn", pause()},
     {"one-key-give-bwl"},
     R"({"friends": {"bram": {"req_time": 0}, "mira": {"req_time": 0}}})",
     Deed::Again::nextDay},
    {"CollectsAllEnergy",
     {"getAllFriendEnergy"},
     {"friendBtn", pause()},
     {"one-key-get-bwl"},
     R"({"friends": {"bram": {"req_time": 0}, "mira": {"req_time": 0}}})",
     Deed::Again::nextDay},
    {"GivesEnergy",
     {"giftFriendEnergy"},
     {"friendBtn", pause()},
     {beside("Bram", "give-btn")},
     R"({"friends": {"bram": {"req_time": 0}}})",
     Deed::Again::nextDay},
    {"CollectsEnergy",
     {"getFriendEnergy"},
     {"friendBtn", pause()},
     {beside("Bram", "get-btn")},
     R"({"friends": {"bram": {"req_time": 0}}})",
     Deed::Again::nextDay},
    {"GivesThumbsUp",
     {"thumbUp"},
     {"rankBtn", pause(2), [](Doer& player) { player.scrollTo(beside("Mira", "favorBtn")); }},
     {beside("Mira", "favorBtn")},
     "{}",
     Deed::Again::nextDay},
    {"Renames",
     {"on_custom"},
     {[](Doer& player) { player.tapAt(Screen::middleOf(player.find("headNode"))); }, "gaimingBtn",
      type("rename", "Birch")},
     {"okNode"},
     "{}",
     Deed::Again::never},

    {"JoinsWorldMatch",
     {"congressRegister"},
     {[](Doer& player) {
          constexpr int kRound = 180;
          // Rests until the clock reaches the next multiple of 180, where a round begins. At 50
          // into a round that is 130; exactly at a beginning it is a whole round of 180, never 0.
          // The scene is entered only then, so that the player comes early enough to join.
          player.rest(static_cast<float>(kRound - static_cast<int>(now()) % kRound));
          WorldMatchMainScene::jumpToThisScene();
      },
      pause(2)},
     {"joinBtn"},
     "{}",
     Deed::Again::never},
    {"BetsOnWorldMatch",
     {"congressBetting"},
     {[](Doer& player) {
          constexpr int kRound = 180, kThirdPhase = 40;
          // Rests until 40 past the beginning of the next round. At 50 into a round that is 180 +
          // 40 - 50 = 170, which ends at 220, or 40 into the next. The rest of the current round
          // is always skipped: at 10 it is 210, although 40 is still ahead in this one. The taps
          // that follow take time too, so the bet itself falls somewhat later than 40.
          player.rest(static_cast<float>(kRound + kThirdPhase - static_cast<int>(now()) % kRound));
          WorldMatchMainScene::jumpToThisScene();
      },
      pause(3), "jcBtn1", pause(), "guessLayer/infoNode1/checkBtn", "checkBox1", pause()},
     {"betBtn"},
     "{}",
     Deed::Again::never},
    {"WinsInArena",
     {"commitPvpResult"},
     onward(kOpponents, {"FileNode_1/fightBtn"}),
     {fellAllUntil<RankRewardLayer>()}},
    {"LosesInArena",
     {"commitPvpResult"},
     onward(kOpponents, {"FileNode_3/fightBtn"}),
     {fallUntil("rankNumberText")},
     R"({"curPvpEnterTimes": 5})"},
    {"BuysOffArenaRest",
     {"clearPvpEnterCD"},
     kOpponents,
     {"refreshBtn"},
     R"({"nextPvpCanEnterTime": 1704124000})",
     Deed::Again::notTomorrow},
};

}  // namespace
}  // namespace Orvanta
