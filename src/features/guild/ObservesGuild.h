/*
 * Lets a Base on stage hear what GuildMgr reports to IGuildObserver.
 */
#pragma once

#include "core/base/ObservesOnStage.h"
#include "features/guild/GuildMgr.h"

namespace Orvanta {

template <class Base>
using ObservesGuild = ObservesOnStage<Base, GuildMgr, IGuildObserver>;

}  // namespace Orvanta
