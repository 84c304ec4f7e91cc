#pragma once

#include "engine/text/Label.h"

namespace Orvanta {

struct OV_TextOptions;

// "$OV_Label" in layout files: a localised text in one look.
class CustomLabel {
public:
    static Label* createNode(const OV_TextOptions& options);
};

}  // namespace Orvanta
