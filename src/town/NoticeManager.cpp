#include "town/NoticeManager.h"

namespace Orvanta {

void NoticeManager::updateMail() {
    NOT_BUILT("NoticeManager::updateMail");
}

}  // namespace Orvanta
