#pragma once

#include <vector>

#include "config/PackDataMangaer.h"
#include "config/StageType.h"

namespace Orvanta {

class CharListItemNode;

// What the window that a list of characters stands in knows about them.

// Those whom it lists first; empty places are negative.
std::vector<int> getTeamOfHost(UITypeName host, StageType stage);
// In the team, at study, hurt or dead.
void addHostMark(CharListItemNode& row, UITypeName host);

}  // namespace Orvanta
