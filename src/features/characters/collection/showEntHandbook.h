#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class GuideHelper;

// Opens the collection above the other windows, behind the waiting indicator. The guide may be null.
void showEntHandbook(int roleType, const std::string& roleId, GuideHelper* guide,
                     const std::function<void()>& opened = nullptr);

}  // namespace Orvanta
