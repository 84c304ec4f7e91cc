/*
 * Builds a centred row of overlapping stars in a half-size container, and builds it anew whenever
 * the level changes.
 */
#include "core/widgets/StarInfoNode.h"

#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

constexpr int kMaxStars = 5;
constexpr float kStep = 0.65f;  // of a star's width: they overlap

}  // namespace

bool StarInfoNode::init(int level) {
    if (!Node::init()) return false;
    inheritGlobalZOrder();
    m_container = Node::create();
    m_container->setScale(0.5f);
    addChild(m_container);
    setStarLevel(level);
    return true;
}

void StarInfoNode::setStarLevel(int level) {
    m_container->removeAllChildren();
    Size size;
    const int count = std::clamp(level, 0, kMaxStars);
    for (int i = 0; i < count; ++i) {
        Sprite* star = Sprite::create("UI/Common/UI_Star.png");
        if (!star) break;
        const Size starSize = star->getContentSize();
        // Three stars get -1, 0 and 1, four get -1.5 to 1.5, so odd and even rows are both
        // centred.
        const float starsFromMiddle = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        star->setPositionX(starSize.width * starsFromMiddle * kStep);
        m_container->addChild(star);
        size = Size(starSize.width * static_cast<float>(count), starSize.height);
    }
    setContentSize(size);
}

void StarInfoNode::setStarLevelByRarity(int rarity) {
    // The division drops the rest: 19 gives one star, 20 gives two. 100 gives 6, which
    // setStarLevel cuts to 5.
    if (rarity >= 1 && rarity <= 100) setStarLevel(rarity / 20 + 1);
}

}  // namespace Orvanta
