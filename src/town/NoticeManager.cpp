/*
 * Each method passes its own qualified name to NOT_BUILT and does nothing more. Ids, counts and
 * the pause flag are unnamed because no body reads them, and the class's lists of unseen things
 * are not touched here.
 */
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

void NoticeManager::updateBagFragment(int) {
    NOT_BUILT("NoticeManager::updateBagFragment");
}

void NoticeManager::updateFragment(const std::string&, int) {
    NOT_BUILT("NoticeManager::updateFragment");
}

void NoticeManager::updatePolicyUINotice() {
    NOT_BUILT("NoticeManager::updatePolicyUINotice");
}

void NoticeManager::resetLoginState() {
    NOT_BUILT("NoticeManager::resetLoginState");
}

}  // namespace Orvanta
