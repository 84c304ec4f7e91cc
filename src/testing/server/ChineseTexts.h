#pragma once

#include "engine/base/Value.h"

namespace Orvanta {

// A reply with the texts that the servers write themselves in Chinese. They stand in "stand-in/chinese.json",
// where "%s" is any text.
engine::Value inChinese(const engine::Value& reply);

}  // namespace Orvanta
