/*
 * Loads a tab's layout, adds it to the node and binds its children; fill can bind again at any
 * later time, but only after initWithLayout has succeeded, since it works on m_layout.
 */
#include "features/guild/tabs/GuildMainTabFrame.h"

#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

bool GuildMainTabFrame::initWithLayout(const std::string& file, const std::vector<ChildBinding>& children) {
    if (!Node::init()) return false;
    m_layout = layout_loader::load(file);
    if (!m_layout) return false;
    addChild(m_layout);
    fill(children);
    return true;
}

void GuildMainTabFrame::fill(const std::vector<ChildBinding>& children) {
    bindChildren(m_layout, children);
}

}  // namespace Orvanta
