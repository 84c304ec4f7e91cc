/*
 * Sets up what refining windows share: the slot's place, the close button and the gold check. The
 * place is stored and the button's entries are added before the layout is built, since
 * initWithLayout() takes the finished list.
 */
#include "features/companions/artifacts/RefiningWindow.h"

#include "player/money/CoinShortage.h"

namespace Orvanta {

bool RefiningWindow::initForSlot(const std::string& layout, SlotPlace place,
                                 std::vector<ChildBinding> children) {
    m_place = place;
    children.push_back(bind("closeBtn", m_closeBtn));
    children.push_back(onTap("closeBtn", [this] {
        if (!isOnTop()) return;
        closeWindow();
        finishGuideStep();
    }));
    return initWithLayout(layout, children);
}

bool RefiningWindow::checkGold(int price) {
    if (checkCanPayCost(price, CoinType::Gold, false)) return true;
    showNoCoinAlert(CoinType::Gold, "");
    return false;
}

}  // namespace Orvanta
