#include "stages/chapters/StageChoose.h"

namespace Orvanta {

void StageChoose::jumpToThisScene(int) {
    NOT_BUILT("StageChoose::jumpToThisScene");
}

StageChoose* StageChoose::getInstance() {
    return NOT_BUILT("StageChoose::getInstance");
}

}  // namespace Orvanta
