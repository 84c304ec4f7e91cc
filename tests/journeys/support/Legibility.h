#pragma once

#include <string>
#include <vector>

// What lies on what in the window in front, or in the scene when there is none.
namespace Orvanta::Legibility {

// Texts that run into another one, or under a picture that is drawn later.
std::vector<std::string> findCollisions();

}  // namespace Orvanta::Legibility
