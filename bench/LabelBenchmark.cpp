/*
 * Times the creation of many labels, once with a bitmap font that the test writes itself and once
 * with an outlined TrueType font of the system. Both go through createLabels, which also asks for
 * the size of each label and frees the labels while the clock stands still.
 */
#include <benchmark/benchmark.h>

#include <string>

#include "engine/base/ReleasePool.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/text/Label.h"

using namespace engine;

namespace {

constexpr const char* kFont = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";

template <class Create>
void createLabels(benchmark::State& state, int count, Create create) {
    for (auto _ : state) {
        // Asking for the size brings a layout that is put off until needed into the measured time.
        for (int i = 0; i < count; ++i) benchmark::DoNotOptimize(create(i)->getContentSize());
        state.PauseTiming();
        // The labels of a turn wait in the pool, and without this they would pile up from turn to
        // turn.
        ReleasePool::instance().drain();
        state.ResumeTiming();
    }
}

// The damage numbers of a battle.
void create440BitmapLabels(benchmark::State& state) {
    FileUtils::instance().setWritablePath("/tmp/orvanta-benchmark");
    Image picture;
    picture.setPixels(80, 12, std::vector<unsigned char>(80 * 12 * 4, 255));
    picture.saveToFile("digits.png");
    std::string list = "picture digits.png\nline 12\n";
    // A digit's line begins with its character code and its left edge in the picture, where digits
    // are 8 pixels wide: 3 gives "51 24 0 8 12 0 0 8".
    for (int digit = 0; digit < 10; ++digit)
        list += std::to_string('0' + digit) + " " + std::to_string(8 * digit) + " 0 8 12 0 0 8\n";
    FileUtils::instance().writeFile("digits.fnt", list);
    createLabels(state, 440, [](int i) { return Label::createWithBMFont("digits.fnt", std::to_string(i)); });
}
BENCHMARK(create440BitmapLabels)->Unit(benchmark::kMillisecond);

// A rich text makes one label for each letter.
void create1000OneLetterLabels(benchmark::State& state) {
    createLabels(state, 1000, [](int i) {
        Label* label = Label::createWithTTF(std::string(1, static_cast<char>('a' + i % 26)), kFont, 24);
        label->setTextColor(Color4B(255, 200, 0));
        label->enableOutline(Color4B(0, 0, 0), 2);
        label->setLineBreakWithoutSpace(true);
        return label;
    });
}
BENCHMARK(create1000OneLetterLabels)->Unit(benchmark::kMillisecond);

}  // namespace
