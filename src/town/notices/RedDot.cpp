#include "town/notices/RedDot.h"

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"

namespace Orvanta {

Node* addRedDot(Node& node, const std::string& name, const Vec2& anchor, const Vec2& offset) {
    ArmatureDataManager::instance().addFile("UI/Common/Tishi.csb");
    Armature* dot = Armature::create("Tishi");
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
