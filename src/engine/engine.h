// The engine's commonest headers: precompiled with every source of the game.
#pragma once

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/RefMap.h"
#include "engine/base/RefPtr.h"
#include "engine/base/RefVector.h"
#include "engine/base/Value.h"
#include "engine/base/standard.h"
#include "engine/scene/Node.h"
