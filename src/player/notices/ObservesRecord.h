#pragma once

#include "core/base/ObservesOnStage.h"
#include "player/notices/GlobalObservableCenter.h"

namespace Orvanta {

template <class Base>
using ObservesRecord = ObservesOnStage<Base, GlobalObservableCenter, IGlobalObserver>;

}  // namespace Orvanta
