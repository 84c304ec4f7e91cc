#include "core/layout/StandIns.h"

#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

Node* loadPart(const std::string& file) {
    Node* part = layout_loader::load(file);
    return part ? part : StandIns::create();
}

}  // namespace Orvanta
