/*
 * Loads the controls' layout into a host, with an empty node as root if loading fails.
 */
#include "battle/ui/controls/ControlsLayout.h"

#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

ControlsLayout::ControlsLayout(Node& host) : m_root(layout_loader::load("UI/FightUI/OperateLayer.csb")) {
    if (!m_root) m_root = Node::create();
    host.addChild(m_root);
}

}  // namespace Orvanta
