#include "stages/session/DoorTopologyNode.h"

#include "battle/world/files/StageInfo.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

bool DoorTopologyNode::init(const TopologyNodeParam& param) {
    Sprite* arrow = Sprite::create();
    arrow->setPicture(param.type == 1 ? "UI/PauseLayerRes/UI_PauseLayer_SingleArrow.png"
                                      : "UI/PauseLayerRes/UI_PauseLayer_Arrow.png");
    arrow->setRotation(param.rotate);
    arrow->setScale(param.scaleX, param.scaleY);
    addChild(arrow);
    setPosition(param.posX, param.posY);
    return true;
}

}  // namespace Orvanta
