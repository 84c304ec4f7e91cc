/*
 * Times the check of a text of 100 characters against 10000 keywords of two to five characters.
 * The fixed seed gives the same words and text in each run, and handing the keywords to the
 * verifier stays outside the loop.
 */
#include "core/text/KeywordStringVerifier.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace Orvanta;

namespace {

// Chinese characters of the common range, three bytes each.
std::string randomText(std::mt19937& random, int characters) {
    std::string text;
    while (characters-- > 0) {
        // Gives 0x4E00 to 0x7DFF, which UTF-8 writes in three bytes: 0x4E2D becomes E4 B8 AD.
        const unsigned code = 0x4E00 + random() % 0x3000;
        text += static_cast<char>(0xE0 | code >> 12);
        text += static_cast<char>(0x80 | (code >> 6 & 0x3F));
        text += static_cast<char>(0x80 | (code & 0x3F));
    }
    return text;
}

void checkLongText(benchmark::State& state) {
    std::mt19937 random(1);
    std::vector<std::string> words;
    for (int i = 0; i < 10000; ++i) words.push_back(randomText(random, 2 + static_cast<int>(random() % 4)));
    KeywordStringVerifier verifier;
    verifier.resetKeywords(words);
    const std::string text = randomText(random, 100);
    for (auto _ : state) benchmark::DoNotOptimize(verifier.isStringOk(text));
}
BENCHMARK(checkLongText);

}  // namespace
