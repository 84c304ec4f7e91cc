#include "town/notices/NoticeKeys.h"

#include "config/ConfigDataManager.h"
#include "record/StringDefine.h"
#include "record/types/EquipData.h"

namespace Orvanta {
namespace {

std::string join(const char* prefix, const char* infix, int number) {
    return prefix + (infix + std::to_string(number));
}

}  // namespace

std::string NoticeKeys::getCharUICharKey(int charInstanceId) {
    return join(StringDefine::NOTICE_CHAR_UI, "_p_", charInstanceId);
}

std::string NoticeKeys::getCharUIPartBtnKey(int charInstanceId, const std::string& part) {
    return getCharUICharKey(charInstanceId) + part;
}

std::string NoticeKeys::getCharUIEqupKey(int charInstanceId, const EquipData* equip) {
    if (!equip) return "";
    const EquipBaseDataInfo* info = ConfigDataManager::getInstance()->getEquipDataInfoById(equip->m_infoId);
    return getCharUIPartBtnKey(charInstanceId, info ? info->ApartName : "") +
           std::to_string(equip->m_saveInstanceId);
}

std::string NoticeKeys::getCharUICharSkillBtnKey(int charInstanceId) {
    return getCharUICharKey(charInstanceId) + "_skill";
}

std::string NoticeKeys::getCharUICharSkillKey(int charInstanceId, const std::string& skillId) {
    return getCharUICharSkillBtnKey(charInstanceId) + skillId;
}

std::string NoticeKeys::getPolicyChartKey(int chartInstanceId) {
    return join(StringDefine::NOTICE_POLICY_UI, "_pc_", chartInstanceId);
}

std::string NoticeKeys::getPolicyChartBtnKey() {
    return StringDefine::NOTICE_POLICY_UI + std::string("_btn_pc");
}

std::string NoticeKeys::getBagEquipBtnKey(int part) {
    return join(StringDefine::NOTICE_BAG_UI, "_equip_", part);
}

std::string NoticeKeys::getBagFragmentBtnKey() {
    return StringDefine::NOTICE_BAG_UI + std::string("_fragment");
}

std::string NoticeKeys::getAchTabKey(int type) {
    return join(StringDefine::NOTICE_ACH_UI, "_", type);
}

std::string NoticeKeys::getActivityTabKey(const std::string& name) {
    return StringDefine::NOTICE_ACTIVITY_UI + name;
}

}  // namespace Orvanta
