#pragma once

#include <string>
#include <vector>

#include "core/base/Observer.h"

namespace Orvanta {

struct GuildMiniData;
struct HangupTaskData;

// Hears the answers to the guild's requests, and what other members report. An error is a locale key.
class IGuildObserver : public Observer<IGuildObserver> {
public:
    using Text = const std::string&;

    virtual void OBS_OnQueryGlobalRank(bool /*isOk*/, Text /*error*/) {}
    virtual void OBS_OnQueryByName(bool /*isOk*/, Text /*error*/, const std::vector<GuildMiniData>&) {}
    virtual void OBS_OnCreateGuild(bool /*isOk*/, Text /*error*/) {}
    virtual void OBS_OnRequestJoinGuild(bool /*isOk*/, Text /*guildName*/, Text /*error*/) {}
    virtual void OBS_OnAcceptJoin(bool /*isOk*/, Text /*userId*/, Text /*error*/) {}
    virtual void OBS_OnRejectJoin(bool /*isOk*/, Text /*userId*/, Text /*error*/) {}
    virtual void OBS_OnKickMember(bool /*isOk*/, Text /*memberId*/, Text /*error*/) {}
    virtual void OBS_OnExitGuild(bool /*isOk*/, Text /*error*/) {}
    // The player was removed.
    virtual void OBS_OnKicked() {}
    virtual void OBS_OnChangeRole(bool /*isOk*/, Text /*memberId*/, Text /*error*/) {}
    virtual void OBS_OnChangeBBS(bool /*isOk*/, bool /*isOutside*/, Text /*error*/) {}
    virtual void OBS_OnUpgradeBuilding(bool /*isOk*/, Text /*building*/, Text /*error*/) {}
    virtual void OBS_OnGetMyGuildInfo(bool /*isOk*/, bool /*isInGuild*/, Text /*error*/) {}
    // The result is `kDonateDone` or `kDonateFailed`.
    virtual void OBS_OnDonate(int /*result*/, Text /*error*/, int /*coins*/) {}
    virtual void OBS_OnGetDonateLog(bool /*isOk*/, Text /*error*/) {}
    virtual void OBS_OnGetHangupTasks(bool /*isOk*/, Text /*error*/) {}
    virtual void OBS_OnTakeHangupTask(bool /*isOk*/, Text /*error*/) {}
    // The task is as it was before the claim.
    virtual void OBS_OnClaimHangupTask(bool /*isOk*/, const HangupTaskData&, Text /*error*/) {}
    virtual void OBS_OnRefreshHangupTasks(bool /*isOk*/, Text /*error*/) {}
    virtual void OBS_OnGiveMaster(bool /*isOk*/, Text /*error*/) {}
    virtual void OBS_OnGuildRequestJoinNotify(Text /*userId*/) {}
    virtual void OBS_OnMemberUpdateData(Text /*memberId*/) {}

    static constexpr int kDonateDone = 1;
    static constexpr int kDonateFailed = -1;
};

}  // namespace Orvanta
