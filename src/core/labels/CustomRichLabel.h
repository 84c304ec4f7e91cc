#pragma once

#include "core/labels/OrvantaRichLabel.h"

namespace Orvanta {

struct OV_TextOptions;

// "$OV_RichLabel" in layout files: a localised text with markup.
class CustomRichLabel {
public:
    static OrvantaRichLabel* createNode(const OV_TextOptions& options);
};

}  // namespace Orvanta
