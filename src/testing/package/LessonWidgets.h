#pragma once

#include <set>
#include <string>

namespace Orvanta {

// What lessons can point at: the widgets that windows and scenes register, without the "guide_" of their ids.
const std::set<std::string>& getLessonWidgets();

}  // namespace Orvanta
