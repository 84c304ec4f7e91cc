#include "features/social/ranks/RankUIBtn.h"

#include "core/text/TextHelpers.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

bool RankUIBtn::init(int type, const std::function<void(int)>& onTap) {
    Sprite* plate = Sprite::create("UI/RankUI/bn.png");
    Sprite* picture = Sprite::create(createStringFromFormat("UI/RankUI/rankType%d.png", type));
    if (!Widget::init() || !plate || !picture) return false;
    picture->setScale(2);
    picture->setPosition(plate->getContentSize().width / 2, plate->getContentSize().height / 2);
    plate->addChild(picture);
    plate->setScale(0.5f);
    plate->setAnchorPoint({0, 0});
    addChild(plate);
    setContentSize(plate->getBoundingBox().size);
    setAnchorPoint({0.5f, 0.5f});
    setTouchEnabled(true);
    setSwallowTouches(false);
    addClickEventListener([type, onTap](Ref*) { onTap(type); });
    return true;
}

}  // namespace Orvanta
