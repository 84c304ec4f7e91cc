#include "player/rules/RuleNames.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"

namespace Orvanta {
namespace {

struct JobNames {
    const char* word;
    const char* key;
};
constexpr JobNames kJobs[] = {
    {"Sword", "job_Sword"},     {"Assa", "job_Assa"},        {"Master", "job_Master"}, {"Fist", "job_Fist"},
    {"Hercule", "job_Hercule"}, {"GSword", "job_GSword"},    {"Archer", "job_Archer"}, {"Gunv", "job_Gunv"},
    {"Dancer", "job_Wunv"},     {"Scholar", "job_Shusheng"},
};
constexpr const char* kBareEquips[] = {"ori_head", "ori_body", "ori_weapon", "ori_acc"};
constexpr const char* kColorPictures[] = {
    "UI/Common/UI_bg_item1.png", "UI/Common/UI_bg_item2.png", "UI/Common/UI_bg_item5.png",
    "UI/Common/UI_bg_item3.png", "UI/Common/UI_bg_item4.png",
};

// Null past the end of the list.
template <class T, class Index>
const T* entryOf(const T* first, std::size_t count, Index index) {
    const auto position = static_cast<std::size_t>(index);
    return position < count ? first + position : nullptr;
}

template <std::size_t count, class Index>
std::string textOf(const char* const (&texts)[count], Index index) {
    const auto* text = entryOf(texts, count, index);
    return text ? *text : "";
}

}  // namespace

std::string getJobTypeString(JobType job) {
    const JobNames* names = entryOf(kJobs, std::size(kJobs), job);
    return names ? names->word : "";
}

std::string getStringByJobType(JobType job) {
    const JobNames* names = entryOf(kJobs, std::size(kJobs), job);
    return names ? localized(names->key) : "";
}

std::string getOriWeaponId(CharacterEquipType slot) {
    return textOf(kBareEquips, slot);
}
std::string getItemColorBgSrcString(LogicColorType color) {
    return textOf(kColorPictures, color);
}

std::string fixedChangeSkinId(const EquipBaseDataInfo* equip) {
    const auto& skins = ConfigDataManager::getInstance()->m_skinInfoMap;
    return skins.contains(equip->SkinId) ? equip->SkinId : equip->SkinId + "_1";
}

std::string getHeadIconFileByIdx(int index) {
    const std::vector<std::string>& icons = ConfigDataManager::getInstance()->getHeadIconVec();
    const std::string* icon = entryOf(icons.data(), icons.size(), index);
    return icon ? *icon : "UI/ActivityUI/Hd_Wenhao.png";
}

}  // namespace Orvanta
