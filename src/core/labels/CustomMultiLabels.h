#pragma once

#include "core/labels/MultiLabels.h"

namespace Orvanta {

struct OV_TextOptions;

// "$OV_MultiLabels" in layout files: the look of several lines, whose texts the window sets.
class CustomMultiLabels {
public:
    static MultiLabels* createNode(const OV_TextOptions& options);
};

}  // namespace Orvanta
