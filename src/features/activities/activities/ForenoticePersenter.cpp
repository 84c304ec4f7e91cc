#include "features/activities/activities/ForenoticePersenter.h"

namespace Orvanta {

void ForenoticePersenter::checkAndPersentSeqInMainScene() {
    NOT_BUILT("ForenoticePersenter::checkAndPersentSeqInMainScene");
}

}  // namespace Orvanta
