#include "core/OrvantaRichLabel.h"

namespace Orvanta {

OrvantaRichLabel* OrvantaRichLabel::create(const std::string&, const std::string&, float, float) {
    return NOT_BUILT("OrvantaRichLabel::create");
}

void OrvantaRichLabel::setDefaultFontColor(const Color3B&) {
    NOT_BUILT("OrvantaRichLabel::setDefaultFontColor");
}

void OrvantaRichLabel::setDefaultOutLineColor(const Color4B&) {
    NOT_BUILT("OrvantaRichLabel::setDefaultOutLineColor");
}

void OrvantaRichLabel::setDefaultOutLineSize(int) {
    NOT_BUILT("OrvantaRichLabel::setDefaultOutLineSize");
}

}  // namespace Orvanta
