#pragma once

namespace Orvanta {

enum class GachaType : int { Normal = 0, Rare = 1, Vip = 2 };

}  // namespace Orvanta
