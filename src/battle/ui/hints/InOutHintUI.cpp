#include "battle/ui/hints/InOutHintUI.h"

#include "engine/render/Sprite.h"

namespace Orvanta {

bool InOutHintUI::init(const DoorInfo& door) {
    m_door = door;
    if (Sprite* picture = door.src.empty() ? nullptr : Sprite::create(door.src)) {
        picture->setRotation(door.rotate);
        addChild(picture);
    }
    setPosition(door.posX, door.posY);
    setVisible(!door.isHide);
    return true;
}

}  // namespace Orvanta
