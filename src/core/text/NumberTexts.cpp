#include "core/text/NumberTexts.h"

#include <array>
#include <charconv>

#include "config/LocaleManager.h"

namespace Orvanta {
namespace {

constexpr int kTen = 10;

// The words for 0 to 10.
std::array<std::string, kTen + 1> loadWords() {
    std::array<std::string, kTen + 1> words;
    for (int i = 0; i <= kTen; ++i) words[i] = localized("LC_" + std::to_string(i));
    return words;
}

}  // namespace

std::string getHanNum2BitStr(int number) {
    static const auto kWords = loadWords();
    const int units = std::abs(number % 10);
    const int tens = std::abs(number / 10 % 10);
    if (tens == 0) return kWords[units];
    return (tens > 1 ? kWords[tens] : "") + kWords[kTen] + (units > 0 ? kWords[units] : "");
}

std::string createCoinString(int amount) {
    if (amount < 100000) return std::to_string(amount);
    return std::to_string(amount / 10000) + localized("id_coin_wan");
}

std::string writeOut(float number) {
    char text[64];
    return {text, std::to_chars(text, text + sizeof text, number, std::chars_format::fixed).ptr};
}

}  // namespace Orvanta
