#pragma once

namespace Orvanta {

void showGuildShop();

}  // namespace Orvanta
