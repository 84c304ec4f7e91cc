/*
 * Hangs a centred, unwrapped label with an outline into a named node of a layout, and falls back
 * to the root when the lookup gives null.
 */
#include "core/labels/addOutlinedLabel.h"

#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"

namespace Orvanta {

Label* addOutlinedLabel(Node* root, const std::string& place, const std::string& text, float fontSize) {
    Label* label = TTFLabelHelper::create(text, fontSize, TextAlign::center, 0);
    label->enableOutline({0, 0, 0}, 2);
    Node* parent = ChildBinder(root).g<Node*>(place);
    label->setVisible(parent != nullptr);
    (parent ? parent : root)->addChild(label);
    return label;
}

}  // namespace Orvanta
