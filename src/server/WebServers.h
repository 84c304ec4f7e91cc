#pragma once

#include "core/base/Singleton.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersActivities.h"
#include "server/functions/WebServersArena.h"
#include "server/functions/WebServersBosses.h"
#include "server/functions/WebServersCompanions.h"
#include "server/functions/WebServersConfig.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersFriends.h"
#include "server/functions/WebServersGrowth.h"
#include "server/functions/WebServersGuild.h"
#include "server/functions/WebServersItems.h"
#include "server/functions/WebServersOffers.h"
#include "server/functions/WebServersPayments.h"
#include "server/functions/WebServersPlayer.h"
#include "server/functions/WebServersRaids.h"
#include "server/functions/WebServersRanks.h"
#include "server/functions/WebServersReports.h"
#include "server/functions/WebServersRewards.h"
#include "server/functions/WebServersShop.h"
#include "server/functions/WebServersSkills.h"
#include "server/functions/WebServersStages.h"
#include "server/functions/WebServersStudyRoom.h"
#include "server/functions/WebServersTower.h"
#include "server/functions/WebServersWorldMatch.h"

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
