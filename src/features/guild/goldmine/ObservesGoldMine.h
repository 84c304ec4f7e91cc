/*
 * Makes a Base class an observer of GoldMineMgr through ObservesOnStage.
 */
#pragma once

#include "core/base/ObservesOnStage.h"
#include "features/guild/goldmine/GoldMineMgr.h"

namespace Orvanta {

template <class Base>
using ObservesGoldMine = ObservesOnStage<Base, GoldMineMgr, IGoldMineObserver>;

}  // namespace Orvanta
