#include "town/notices/NoticeManager.h"

namespace Orvanta {

struct NoticeManager::Rules {};

NoticeManager::NoticeManager() = default;
NoticeManager::~NoticeManager() = default;

void NoticeManager::updateImp() {
    NOT_BUILT("NoticeManager::updateImp");
}

void NoticeManager::OBS_recordReloaded() {
    NOT_BUILT("NoticeManager::OBS_recordReloaded");
}

void NoticeManager::updateSkillNotice() {
    NOT_BUILT("NoticeManager::updateSkillNotice");
}

void NoticeManager::updateTalentNotice() {
    NOT_BUILT("NoticeManager::updateTalentNotice");
}

void NoticeManager::OBS_materialChanged(const std::string&) {
    NOT_BUILT("NoticeManager::OBS_materialChanged");
}

void NoticeManager::OBS_equipCreated(const EquipData*) {
    NOT_BUILT("NoticeManager::OBS_equipCreated");
}

void NoticeManager::OBS_policyChartCreated(const PolicyChartData*) {
    NOT_BUILT("NoticeManager::OBS_policyChartCreated");
}

void NoticeManager::updateMail() {
    NOT_BUILT("NoticeManager::updateMail");
}

void NoticeManager::updateActivity(const std::string&) {
    NOT_BUILT("NoticeManager::updateActivity");
}

void NoticeManager::updateDhammaNotice() {
    NOT_BUILT("NoticeManager::updateDhammaNotice");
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

}  // namespace Orvanta
