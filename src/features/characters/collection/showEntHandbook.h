#pragma once

namespace Orvanta {

class GuideHelper;

// Opens the collection above the other windows, behind the waiting indicator. The guide may be null.
void showEntHandbook(int roleType, const std::string& roleId, GuideHelper* guide);

}  // namespace Orvanta
