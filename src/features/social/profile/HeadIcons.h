#pragma once

#include <string>

namespace Orvanta {

// The picture of a head icon, for an index that the list may lack. Empty when the list is.
std::string getHeadIconOrFirst(int index);
std::string getHeadIconOrNearest(int index);

}  // namespace Orvanta
