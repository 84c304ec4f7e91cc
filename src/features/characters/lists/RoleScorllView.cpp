#include "features/characters/lists/RoleScorllView.h"

namespace Orvanta {

void RoleScorllView::setCellDataList(const std::vector<CellItemDataInfo>&) {
    NOT_BUILT("RoleScorllView::setCellDataList");
}

Node* RoleScorllView::setCellDataListAndReturnFirstNode(const std::vector<CellItemDataInfo>&, int) {
    return NOT_BUILT("RoleScorllView::setCellDataListAndReturnFirstNode");
}

void RoleScorllView::setToucehEnable(bool) {
    NOT_BUILT("RoleScorllView::setToucehEnable");
}

void RoleScorllView::resetCheckedItem() {
    NOT_BUILT("RoleScorllView::resetCheckedItem");
}

}  // namespace Orvanta
