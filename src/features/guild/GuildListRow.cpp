/*
 * Builds a list row from a layout file, takes its size from the background and binds the children
 * that a derived row names; fill can bind again later.
 */
#include "features/guild/GuildListRow.h"

#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

bool GuildListRow::initWithLayout(const std::string& file, const std::vector<ChildBinding>& children) {
    constexpr float kMargin = 10;
    if (!LayoutPanel::init()) return false;
    m_layout = layout_loader::load(file);
    if (!m_layout) return false;
    addChild(m_layout);
    if (const Node* ground = ChildBinder(m_layout).g<Node*>("bg-sprite")) {
        const Size size = ground->getBoundingBox().size;
        // A background of 300 by 80 makes a row of 310 by 90; without one the size stays as it
        // was.
        setContentSize({size.width + kMargin, size.height + kMargin});
    }
    fill(children);
    return true;
}

void GuildListRow::fill(const std::vector<ChildBinding>& children) {
    bindChildren(m_layout, children);
}

}  // namespace Orvanta
