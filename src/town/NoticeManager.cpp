#include "town/NoticeManager.h"

namespace Orvanta {

void NoticeManager::updateMail() {
    NOT_BUILT("NoticeManager::updateMail");
}

void NoticeManager::updateActivity(const std::string&) {
    NOT_BUILT("NoticeManager::updateActivity");
}

void NoticeManager::updateDhammaNotice() {
    NOT_BUILT("NoticeManager::updateDhammaNotice");
}

void NoticeManager::pauseDhammaNotice(bool) {
    NOT_BUILT("NoticeManager::pauseDhammaNotice");
}

}  // namespace Orvanta
