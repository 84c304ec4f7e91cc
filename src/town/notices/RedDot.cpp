#include "town/notices/RedDot.h"

#include "core/layout/NodeHelpers.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

Node* addRedDot(Node& node, const std::string& name, const Vec2& anchor, const Vec2& offset) {
    Armature* dot = loadArmature("UI/Common/Tishi.csb", "Tishi");
    if (!dot) return nullptr;
    dot->setName(name);
    dot->setAnchorPoint(anchor);
    dot->getAnimation()->playWithIndex(0);
    const Size size = node.getContentSize();
    dot->setPosition(Vec2(size.width, size.height) + offset);
    node.addChild(dot);
    dot->setAllGlobalZOrder(node.getGlobalZOrder());
    return dot;
}

}  // namespace Orvanta
