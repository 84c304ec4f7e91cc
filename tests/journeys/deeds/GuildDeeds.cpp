// The guild, its members, its buildings and its forts.
#include "journeys/deeds/Doer.h"

namespace Orvanta {
namespace {

// Builds the table of guild deeds, from founding a guild to claiming a fort's reward. Most rows
// need a guild to exist beforehand, so they carry a list of calls made in kVeteran's name, which
// begins with this founding. FoundsGuild and AsksToJoin carry none, as they start without one. Two
// helpers spell out the longer ways to the forts and to a member.
const Call kFounding{kVeteran, "createGuild", R"({"id": "Otters", "icon": "4"})"};
const std::vector<Call> kOtters{kFounding};
// The founding comes first, since a member needs a guild to join. The call uses the id "juno",
// while the rows look for the shown name "Juno".
const std::vector<Call> kWithJuno{kFounding, {kVeteran, "addGuildMember", R"({"id": "juno"})"}};
const Call kDonation{kVeteran, "guildDonate", R"({"type": 1})"};
// Three donations after the founding, for RaisesBuilding.
const std::vector<Call> kRich{kFounding, kDonation, kDonation, kDonation};
// Founds, enters the fort stage and then reports damage for fortIndex 1, in that order, so that
// ClaimsFortReward has something to claim.
const std::vector<Call> kHoldingFort{
    kFounding,
    {kVeteran, "enterFortStage"},
    {kVeteran, "reportFortStageResult", R"({"fortIndex": 1, "damage": 90000000})"}};

// Adds the row's own steps to the shared way. With {"zlInfoBtn", pause()} the result has five
// steps, the first three being the shared ones. They are copied into the vector, so it outlives
// the braces at the call.
std::vector<Step> toForts(std::initializer_list<Step> further) {
    std::vector<Step> way{enter("gang", "fortBtnDoor"), "fortBtnDoor", pause(3)};
    way.insert(way.end(), further);
    return way;
}

// Opens the page of one member by the view button beside the name, which must therefore match the
// text on screen. toMember("Juno", {"kick-bwl"}) gives six steps, the tap on kick-bwl last.
std::vector<Step> toMember(const std::string& name, std::initializer_list<Step> further) {
    std::vector<Step> way{enter("gang", "guanliBtnDoor"), "guanliBtnDoor", pause(), beside(name, "view-bwl"),
                          pause()};
    way.insert(way.end(), further);
    return way;
}

// Where a confirmation follows, the act is only that last tap: PromotesMember ticks and saves on
// the way and acts on OK. In ClaimsTask the earlier call takes the task at index 0 and the state
// sets the time of task "0", so the two must name the same task.
const Deeds kGuild{
    {"FoundsGuild",
     {"createGuild"},
     {enter("gang", "IronLotus"), "create-bwl", type("name-textfield", "Otters")},
     {"GangCreateLayer/create-bwl"},
     "{}",
     Deed::Again::never},
    {"AsksToJoin",
     {"requestJoinGuild"},
     {enter("gang", "IronLotus")},
     {beside("OpenGate", "request-bwl")},
     "{}",
     Deed::Again::never},
    {"Donates",
     {"guildDonate"},
     {enter("gang", "zawuBtnDoor"), "donateImgBtn", pause()},
     {"copper-bwl"},
     R"({"curGuildDonateTimes": 2})",
     Deed::Again::nextDay,
     kOtters},
    {"RefreshesTasks",
     {"refreshHangupTasks"},
     {enter("gang", "zawuBtnDoor"), "zawuBtnDoor", pause()},
     {"refresh-bwl"},
     "{}",
     Deed::Again::anyTime,
     kOtters},
    {"SendsOnTask",
     {"takeHangupTask"},
     {enter("gang", "zawuBtnDoor"), "zawuBtnDoor", pause(), "task-1-node/take-bwl", pause(), "ASSA_1"},
     {"go-bwl"},
     "{}",
     Deed::Again::never,
     kOtters},
    {"ClaimsTask",
     {"claimHangupTask"},
     {enter("gang", "zawuBtnDoor"), "zawuBtnDoor", pause()},
     {"tasking-1-node/btn"},
     R"({"hangup": {"tasks": {"0": {"time": 1}}}})",
     Deed::Again::never,
     {kFounding, {kVeteran, "takeHangupTask", R"({"index": 0, "ent": ["ASSA_1"]})"}}},
    {"AcceptsMember",
     {"addGuildMember"},
     {enter("gang", "guanliBtnDoor"), "guanliBtnDoor", pause(), "view-request-bwl", pause()},
     {beside("Juno", "accept-btn")},
     "{}",
     Deed::Again::never,
     kOtters},
    {"RejectsApplicant",
     {"rejectJoinGuild"},
     {enter("gang", "guanliBtnDoor"), "guanliBtnDoor", pause(), "view-request-bwl", pause()},
     {beside("Pike", "reject-btn")},
     "{}",
     Deed::Again::never,
     kOtters},
    {"LeavesGuild",
     {"exitGuild"},
     {enter("gang", "zawuBtnDoor"), "zawuBtnDoor", pause(), "1-btn", "exit-btn"},
     {"OK"},
     "{}",
     Deed::Again::never,
     kOtters},
    {"InspiresForFort",
     {"fortInspire"},
     {enter("gang", "fortBtnDoor"), "fortBtnDoor", pause(3), "fortNode2/enterBtn", pause()},
     {"inspireBtn"},
     "{}",
     Deed::Again::anyTime,
     kOtters},
    {"PromotesMember",
     {"changeGuildRole"},
     toMember("Juno", {"r2-checkbox", "save-bwl"}),
     {"OK"},
     "{}",
     Deed::Again::never,
     kWithJuno},
    {"DismissesMember",
     {"kickGuildMember"},
     toMember("Juno", {"kick-bwl"}),
     {"OK"},
     "{}",
     Deed::Again::never,
     kWithJuno},
    {"HandsGuildOver",
     {"transferGuild"},
     toMember("Juno", {"give-master-bwl"}),
     {"confirmBtn"},
     "{}",
     Deed::Again::never,
     kWithJuno},
    {"RaisesBuilding",
     {"upgradeGuildBuildLevel"},
     {enter("gang", "jiansheBtnDoor"), "jiansheBtnDoor", pause(), "b1/up", pause()},
     {"up-bwl"},
     "{}",
     Deed::Again::never,
     kRich},
    {"EntersFort",
     {"enterFortStage"},
     toForts({"fortNode2/enterBtn", pause()}),
     {"fight-bwl"},
     R"({"curEnterFortTimes": 2})",
     Deed::Again::nextDay,
     kOtters},
    {"ReportsDamageToFort",
     {"reportFortStageResult"},
     toForts({"fortNode2/enterBtn", pause(), "fight-bwl"}),
     {[](Doer& player) { player.fallUntil([&] { return player.isShown("BossLayer1"); }); }},
     "{}",
     Deed::Again::nextDay,
     kOtters},
    {"ClaimsFortReward",
     {"getFortReward"},
     toForts({"zlInfoBtn", pause()}),
     {"getBtn"},
     "{}",
     Deed::Again::notTomorrow,
     kHoldingFort},
};

}  // namespace
}  // namespace Orvanta
