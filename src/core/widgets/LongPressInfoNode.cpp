/*
 * Stacks content nodes on a nine-slice background that hangs from the node's origin and stretches
 * with each addition. init must have run before content is added, since it makes the background
 * and keeps its first width.
 */
#include "core/widgets/LongPressInfoNode.h"

#include "engine/render/Sprite.h"
#include "engine/ui/ImageView.h"

namespace Orvanta {

bool LongPressInfoNode::init() {
    if (!Node::init()) return false;
    m_infoBg = ImageView::create("UI/Common/UI_longpress_bg.png");
    m_infoBg->setAnchorPoint(Vec2(0.5f, 1));
    m_infoBg->setNineSliceEnabled(true);
    m_bgSize = m_infoBg->getContentSize();
    addChild(m_infoBg);
    return true;
}

void LongPressInfoNode::addContentNode(Node* node, float height, const std::string& separatorFile) {
    // The height starts at 40, so the first node stands at y -40; after one of height 100 the next
    // stands at -140.
    const Vec2 place(0, -m_contentHeight);
    node->setPosition(place);
    addChild(node, 5);
    if (Sprite* separator = separatorFile.empty() ? nullptr : Sprite::create(separatorFile)) {
        separator->setPosition(place);
        addChild(separator, 0);
    }
    m_contentHeight += height;
    m_infoBg->setContentSize(Size(m_bgSize.width, m_contentHeight));
}

void LongPressInfoNode::setInfoBgScale(float scaleX, float scaleY) {
    m_infoBg->setScale(scaleX, scaleY);
}

}  // namespace Orvanta
