/*
 * Rolls the quality of a draw and picks an item whose quality fits a range. Each roll depends on
 * the last one, kept in the GameRecord, so getResultQuality changes state with every call.
 */
#include "features/shop/gacha/GachaHelper.h"

#include "config/tables/ParameterTables.h"
#include "core/base/RandomIndex.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

float parameter(const char* key) {
    return getFormulaParam(key, 1);
}

float orInitial(float remembered, const char* key) {
    // A remembered -1 means that there is no value yet.
    return remembered == -1 ? parameter(key) : remembered;
}

float withinBounds(float quality) {
    return std::clamp(quality, 5.f, 95.f);
}

}  // namespace

float GachaHelper::getResultQuality() {
    GameRecord& record = *GameRecord::getInstance();
    const float last = orInitial(record.statistics_latestGatyaQuality, "gacha_init_quality");
    const float luck = orInitial(record.statistics_latestGatyaLuck, "gacha_init_luck");
    // A share from 0 to 1 gives a factor from 0.85 to about 1.15; both steps below use the same
    // one.
    const float chance = randomShare() * 0.29999995f + 0.85f;
    // With a last quality of 50 the gacha_c term is 0; with 70 it is -20 times the parameter.
    const float middle =
        withinBounds((parameter("gacha_d") + parameter("gacha_c") * (50 - last) + luck) * chance);
    record.statistics_latestGatyaQuality =
        withinBounds(chance * (parameter("gacha_t") + parameter("gacha_k") * middle));
    return record.statistics_latestGatyaQuality;
}

float GachaHelper::getMinQuality(float quality) {
    return quality - parameter("gacha_a");
}

float GachaHelper::getMaxQuality(float quality) {
    return quality + parameter("gacha_b");
}

GachaItemInfo GachaHelper::getGachaItemInfoByRange(const std::map<std::string, GachaItemInfo>& pool,
                                                   float low, float high) {
    std::vector<const GachaItemInfo*> fitting;
    for (const auto& [id, item] : pool) {
        if (low <= item.quality && item.quality <= high) fitting.push_back(&item);
    }
    // Quality -1 tells the caller that nothing fitted.
    if (fitting.empty()) return {.quality = -1, .num = 1};
    return *fitting[randomIndex(fitting.size())];
}

}  // namespace Orvanta
