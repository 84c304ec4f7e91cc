#pragma once

#include <string>

#include "core/layout/ChildBinder.h"

namespace engine {
class Widget;
}

namespace Orvanta {

// What the full pages of the modes are made of.

// A background that is drawn for the design size.
ChildBinding coverScreen(const std::string& name);
// A button that works once.
ChildBinding leadToTown(const std::string& name);
// Tells a waiting tutorial of the page a moment later, and sees that there is music.
void announcePage(Node& page, const std::string& dramaEvent);
// A button that moves with the finger also ends a drag as if it were tapped.
bool wasDragged(const Widget& button);

}  // namespace Orvanta
