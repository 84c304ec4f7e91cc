#pragma once

#include <string>

namespace Orvanta {

// "energy/most" with markup: green above the maximum, red below a tenth of it.
std::string describeEnergy(int energy, int most);

}  // namespace Orvanta
