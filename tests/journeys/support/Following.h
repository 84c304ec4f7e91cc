#pragma once

#include <set>
#include <string>

// Whether a window or scene that stays open follows a new record: it has to show what it shows when it is
// opened anew.
namespace Orvanta {

// Each text of the window on top, or of the scene, with where it stands. Clocks go on, so they are left out.
using ScreenTexts = std::multiset<std::string>;
ScreenTexts readScreen();

// What only one of them has, a line each.
std::string tellDifference(const ScreenTexts& followed, const ScreenTexts& anew);

}  // namespace Orvanta
