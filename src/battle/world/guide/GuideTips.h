#pragma once

#include <string>

namespace Orvanta {

// The panel with a tutorial's text; it stands on its lower edge.
struct GuideTips {
    Node* panel = nullptr;
    // Of the part that holds the text.
    float width = 0;

    static GuideTips create(const std::string& textKey, int type);
    // Empty for a type that doesn't exist.
    static std::string _getTipsBgFileNameByType(int type);
};

}  // namespace Orvanta
