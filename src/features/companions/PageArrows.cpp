/*
 * Binds two arrows, each a picture with a button, and shows only those that lead to another page.
 * attach() has to come before show(), which uses the bound nodes.
 */
#include "features/companions/PageArrows.h"

#include "core/layout/ChildBinder.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

void PageArrows::attach(Node* parent, const std::function<void(int step)>& turn) {
    bindChildren(parent, {
                             bind("leftArm", m_left.picture),
                             bind("leftBtn", m_left.button),
                             bind("rightArm", m_right.picture),
                             bind("rightBtn", m_right.button),
                             onTap("leftBtn", [turn] { turn(-1); }),
                             onTap("rightBtn", [turn] { turn(1); }),
                         });
}

void PageArrows::show(int index, int count) const {
    // Of 3 pages, index 0 has only the right arrow, 1 has both and 2 only the left; a single page
    // has none.
    m_left.setShown(index > 0);
    m_right.setShown(index < count - 1);
}

void PageArrows::Arrow::setShown(bool isShown) const {
    picture->setVisible(isShown);
    button->setEnabled(isShown);
}

}  // namespace Orvanta
