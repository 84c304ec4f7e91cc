#include "features/equipment/forge/ForgeRules.h"

#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

// A grade is certain at its sum, and gives way to the next one over the following span.
constexpr int kGradeSpan = 120;

// In the order of `ForgeEquipType`.
std::vector<std::string> allTypeNames() {
    std::vector<std::string> names(WEAPON_TYPE_NAME.begin(), WEAPON_TYPE_NAME.end());
    names.insert(names.end(), ARMOR_TYPE_NAME.begin(), ARMOR_TYPE_NAME.end());
    names.insert(names.end(), ACC_TYPE_NAME.begin(), ACC_TYPE_NAME.end());
    return names;
}

int baseCost(int raritySum) {
    if (raritySum <= 220) return raritySum / 20 * 100;
    constexpr std::pair<int, int> kStepPrices[] = {{320, 1000}, {420, 1500}, {520, 2500}, {600, 3500}};
    for (const auto& [highestSum, price] : kStepPrices)
        if (raritySum <= highestSum) return (raritySum - 75) / 20 * price;
    return 0;
}

}  // namespace

std::string getForgeTypeName(ForgeEquipType type) {
    const std::vector<std::string> names = allTypeNames();
    const std::string* name = findRecordAt(names, static_cast<int>(type));
    return name ? *name : "";
}

ForgeEquipType getForgeEquipType(const std::string& typeName) {
    return static_cast<ForgeEquipType>(std::max(isInVector(allTypeNames(), typeName), 0));
}

std::string getWeaponTypeName(JobType job) {
    static const std::map<JobType, ForgeEquipType> kWeapons{
        {JobType::Sword, ForgeEquipType::Sword},   {JobType::Assa, ForgeEquipType::Dagger},
        {JobType::Master, ForgeEquipType::Rod},    {JobType::Fist, ForgeEquipType::Gloves},
        {JobType::Hercule, ForgeEquipType::Spear}, {JobType::GSword, ForgeEquipType::DoubleSwords}};
    const ForgeEquipType* type = findRecord(kWeapons, job);
    return type ? getForgeTypeName(*type) : "";
}

std::array<int, 5> getForgeChances(int raritySum) {
    std::array<int, 5> chances{};
    if (raritySum < 1 || raritySum > kPlainSum + 4 * kGradeSpan) return chances;
    const int beyondFirst = std::max(raritySum - kPlainSum, 0);
    const int grade = beyondFirst / kGradeSpan;
    const int towardsNext = beyondFirst % kGradeSpan;
    const auto percent = [](int share) { return static_cast<int>(static_cast<float>(share) / 1.2f); };
    chances[grade] = towardsNext == 0 ? 100 : percent(kGradeSpan - towardsNext);
    if (towardsNext > 0) chances[grade + 1] = percent(towardsNext);
    return chances;
}

int getForgeCost(int raritySum, float costBuff, float vipFactor) {
    return static_cast<int>(static_cast<float>(baseCost(raritySum)) * (1 - costBuff) * vipFactor);
}

}  // namespace Orvanta
