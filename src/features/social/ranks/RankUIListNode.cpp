#include "features/social/ranks/RankUIListNode.h"

#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/social/ranks/RankRows.h"

namespace Orvanta {
namespace {

void fitInto(Node* node, const Node& area, float share) {
    const Size size = area.getContentSize();
    if (node) scaleToFit(node, node->getContentSize(), {size.width * share, size.height * share});
}

}  // namespace

RankUIListNode* RankUIListNode::create(int rank, Text iconPath, Text name, Text text) {
    auto* row = createObject<RankUIListNode>();
    if (row) row->setContent(rank, iconPath, name, text);
    return row;
}

bool RankUIListNode::init() {
    m_root = layout_loader::load("UI/RankUI/RankNode.csb");
    m_iconFrame = Sprite::create("UI/Common/Deploy_Jiesuo.png");
    Node* iconPlace = nullptr;
    bindChildren(m_root, {bind("bg", m_background), bind("rankIconNode", iconPlace)});
    if (!Widget::init() || !m_iconFrame || !m_background || !iconPlace) return false;
    // The file holds the row of the present design, too.
    m_root->removeChildByName("root-layout");
    addChild(m_root);
    fitInto(m_iconFrame, *m_background, 0.88f);
    iconPlace->addChild(m_iconFrame);
    setContentSize(m_background->getContentSize());
    return true;
}

void RankUIListNode::setContent(int rank, Text iconPath, Text name, Text text) {
    Label* number = nullptr;
    bindChildren(m_root, {bind("rankNumLabel", number), showText("rankNameLabel", name),
                          showText("rankStrLabel", text)});
    m_root->removeChildByName("medal");
    fitInto(showRank(rank, *number, *m_background, ".png"), *m_background, 0.8f);
    m_iconFrame->removeAllChildren();
    if (Sprite* icon = FileUtils::instance().fileExists(iconPath) ? Sprite::create(iconPath) : nullptr) {
        icon->setPosition(m_iconFrame->getContentSize().width / 2, m_iconFrame->getContentSize().height / 2);
        m_iconFrame->addChild(icon);
    }
    log("rankUI set Content");
}

}  // namespace Orvanta
