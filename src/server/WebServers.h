#pragma once

#include "core/base/Singleton.h"
#include "server/ServerSession.h"
#include "server/features/WebServersArena.h"
#include "server/features/WebServersBosses.h"
#include "server/features/WebServersCompanions.h"
#include "server/features/WebServersConfig.h"
#include "server/features/WebServersCustom.h"
#include "server/features/WebServersFriends.h"
#include "server/features/WebServersGuild.h"
#include "server/features/WebServersOffers.h"
#include "server/features/WebServersPayments.h"
#include "server/features/WebServersPlayer.h"
#include "server/features/WebServersRaids.h"
#include "server/features/WebServersRanks.h"
#include "server/features/WebServersReports.h"
#include "server/features/WebServersRewards.h"
#include "server/features/WebServersShop.h"
#include "server/features/WebServersSkills.h"
#include "server/features/WebServersStudyRoom.h"
#include "server/features/WebServersTower.h"
#include "server/features/WebServersWorldMatch.h"
#include "server/requests/WebServersActivities.h"
#include "server/requests/WebServersGrowth.h"
#include "server/requests/WebServersItems.h"
#include "server/requests/WebServersStages.h"

namespace Orvanta {

// The game's side of the servers: one operation for each server function, by groups. Whoever needs one group
// includes its header alone. A reply may come after the window that asked has closed.
class WebServers : public Singleton<WebServers>,
                   public ServerSession,
                   public WebServersActivities,
                   public WebServersArena,
                   public WebServersBosses,
                   public WebServersCompanions,
                   public WebServersConfig,
                   public WebServersCustom,
                   public WebServersFriends,
                   public WebServersGrowth,
                   public WebServersGuild,
                   public WebServersItems,
                   public WebServersOffers,
                   public WebServersPayments,
                   public WebServersPlayer,
                   public WebServersRaids,
                   public WebServersRanks,
                   public WebServersReports,
                   public WebServersRewards,
                   public WebServersShop,
                   public WebServersSkills,
                   public WebServersStages,
                   public WebServersStudyRoom,
                   public WebServersTower,
                   public WebServersWorldMatch {};

}  // namespace Orvanta
