#pragma once

#include <string>

namespace Orvanta {

class EquipData;

// The keys of the red dots that belong to one character, item, chart or tab.
class NoticeKeys {
public:
    static std::string getCharUICharKey(int charInstanceId);
    static std::string getCharUIPartBtnKey(int charInstanceId, const std::string& part);
    // Empty without an item.
    static std::string getCharUIEqupKey(int charInstanceId, const EquipData* equip);
    static std::string getCharUICharSkillBtnKey(int charInstanceId);
    static std::string getCharUICharSkillKey(int charInstanceId, const std::string& skillId);
    static std::string getPolicyChartKey(int chartInstanceId);
    static std::string getPolicyChartBtnKey();
    static std::string getBagEquipBtnKey(int part);
    static std::string getBagFragmentBtnKey();
    static std::string getAchTabKey(int type);
    static std::string getActivityTabKey(const std::string& name);
};

}  // namespace Orvanta
