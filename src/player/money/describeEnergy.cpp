#include "player/money/describeEnergy.h"

#include "core/text/TextHelpers.h"

namespace Orvanta {

std::string describeEnergy(int energy, int most) {
    const char* color = energy > most ? "0#255#0" : energy < most / 10 ? "255#0#0" : "255#255#255";
    return createStringFromFormat("[fontColor=%s]%d[]/%d", color, energy, most);
}

}  // namespace Orvanta
