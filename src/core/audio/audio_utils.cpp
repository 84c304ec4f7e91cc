/*
 * Turns a rank, a rarity or a touch into the name of a window sound. Each way ends in playUISound,
 * which hands the name to AudioManager as a UI sound, so the effects switch and the limit per file
 * hold here too.
 */
#include "core/audio/audio_utils.h"

#include <limits>

#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/audio/SoundID.h"

namespace Orvanta {
namespace {

struct RankBand {
    int lastRank;
    const char* sound;
};
// Must stay in rising order, since bandOf takes the first band that fits: rank 7 gets the band up
// to 10, and 101 gets none.
constexpr RankBand kRankBands[] = {{1, SoundID::SD_RANK_UP_1},
                                   {10, SoundID::SD_RANK_UP_10},
                                   {50, SoundID::SD_RANK_UP_50},
                                   {100, SoundID::SD_RANK_UP_100}};

// Null below the last band.
const RankBand* bandOf(int rank) {
    const auto found = std::find_if(std::begin(kRankBands), std::end(kRankBands),
                                    [&](const RankBand& band) { return rank <= band.lastRank; });
    return found == std::end(kRankBands) ? nullptr : found;
}

void playByRarity(int rarity, const char* high, const char* middle, const char* low) {
    // Rarities above 100 fall back to the low sound; 40 to 79 give the middle one and 80 to 100
    // the high one.
    if (rarity > 100 || rarity < 40) return audio_utils::playUISound(low);
    audio_utils::playUISound(rarity >= 80 ? high : middle);
}

}  // namespace

void playClickSound(Widget::TouchEventType type) {
    if (type == Widget::TouchEventType::began) audio_utils::playUISound("click");
}

namespace audio_utils {

void playUISound(const std::string& name) {
    AudioManager::getInstance()->playSoundEffectOnce(name, true);
}

void playRankSound(int rank) {
    if (const RankBand* band = bandOf(rank)) playUISound(band->sound);
}

void playRankUpSound(int oldRank, int newRank) {
    // Without an old rank, any band reached counts as new.
    if (oldRank < 0) oldRank = std::numeric_limits<int>::max();
    const RankBand* band = bandOf(newRank);
    // Sounds only when a better band is entered: 15 to 9 plays the sound for 10, while 15 to 12
    // stays within the band up to 50 and is silent.
    if (band && oldRank > band->lastRank) playUISound(band->sound);
}

void playEquipCreateSuccessSound(int rarity) {
    playByRarity(rarity, SoundID::SD_EC_ATRIFACT, SoundID::SD_EC_ORDINARY, SoundID::SD_EC_GARBAGE);
}

void playChargeSuccessSound(int rarity) {
    playByRarity(rarity, SoundID::SD_CHARGE_MUCH, SoundID::SD_CHARGE_MORE, SoundID::SD_CHARGE_LITTER);
}

void playChargeSuccessSoundByItemId(const std::string& itemId) {
    // The id must have an item record, as its rarity is read without a check.
    playEquipCreateSuccessSound(ConfigDataManager::getInstance()->getItemDataByName(itemId)->Rarity);
}

}  // namespace audio_utils
}  // namespace Orvanta
