#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

// For parts that a layout may do without.
inline void showIfPresent(Node* node, bool isShown) {
    if (node) node->setVisible(isShown);
}

inline void showChild(Node& parent, const std::string& name, bool isShown) {
    showIfPresent(parent.getChildByName(name), isShown);
}

}  // namespace Orvanta
