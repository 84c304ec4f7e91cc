#pragma once

namespace engine {
class Label;
}

namespace Orvanta {

// A centred label with a black edge, as a child of the named place in a layout. Never null: without that
// place it is a hidden child of the root.
Label* addOutlinedLabel(Node* root, const std::string& place, const std::string& text, float fontSize);

}  // namespace Orvanta
