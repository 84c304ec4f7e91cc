#include "features/characters/collection/EntHandbookUI.h"

namespace Orvanta {

BaseAdds EntHandbookUI::calTotalHaveAdd() {
    return NOT_BUILT("EntHandbookUI::calTotalHaveAdd");
}

}  // namespace Orvanta
