#include "features/social/friends/FriendRow.h"

#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

bool FriendRow::initWithLayout(const std::string& file, float margin,
                               const std::vector<ChildBinding>& children) {
    m_root = layout_loader::load(file);
    m_background = ChildBinder(m_root).g<Node*>("bg-sprite");
    if (!LayoutPanel::init() || !m_background) return false;
    addChild(m_root);
    bindChildren(m_root, children);
    const Size size = m_background->getBoundingBox().size;
    setContentSize({size.width + margin, size.height + margin});
    return true;
}

}  // namespace Orvanta
