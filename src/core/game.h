// Precompiled with every source of the game: it speaks of the engine's types without their namespace.
#pragma once

#include <rapidjson/document.h>

#include "engine/engine.h"

namespace Orvanta {
using namespace engine;
}
