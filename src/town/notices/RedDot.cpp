#include "town/notices/RedDot.h"

#include "core/widgets/HintMark.h"

namespace Orvanta {

Node* addRedDot(Node& node, const std::string& name, const Vec2& anchor, const Vec2& offset) {
    const Size size = node.getContentSize();
    Node* dot = addHintMark(node, name, Vec2(size.width, size.height) + offset);
    if (dot) dot->setAnchorPoint(anchor);
    return dot;
}

}  // namespace Orvanta
