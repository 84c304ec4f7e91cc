#include "features/activities/v3/PictureActivityNoticePersenter.h"

namespace Orvanta {

void PictureActivityNoticePersenter::checkAndPersentStartupSeq() {
    NOT_BUILT("PictureActivityNoticePersenter::checkAndPersentStartupSeq");
}

}  // namespace Orvanta
