#pragma once

#include <string>
#include <vector>

// What lies on what in the window in front, or in the scene when there is none.
namespace Orvanta::Legibility {

// Texts that run into another one.
std::vector<std::string> findMixedTexts();
// Texts with a part under a picture that is no panel over all of it, nor a mark on the same item.
std::vector<std::string> findCoveredTexts();

}  // namespace Orvanta::Legibility
