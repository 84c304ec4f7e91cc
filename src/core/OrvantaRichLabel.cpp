/*
 * Gives NOT_BUILT's result for a label, whatever the arguments.
 */
#include "core/OrvantaRichLabel.h"

namespace Orvanta {

OrvantaRichLabel* OrvantaRichLabel::create(const std::string&, const std::string&, float, float) {
    return NOT_BUILT("OrvantaRichLabel::create");
}

}  // namespace Orvanta
