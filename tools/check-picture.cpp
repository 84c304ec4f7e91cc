// Fails when a picture is missing, broken or nearly blank.
#include <cstdio>
#include <fstream>
#include <iterator>
#include <set>

#include "engine/base/RefPtr.h"
#include "engine/render/Image.h"

int main(int argc, char** argv) {
    if (argc != 2) {
        std::fprintf(stderr, "usage: check-picture FILE\n");
        return 2;
    }
    std::ifstream file(argv[1], std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(file), {}};
    const engine::RefPtr<engine::Image> image = engine::Image::create();
    if (!image->decode(bytes)) {
        std::fprintf(stderr, "%s: no readable picture\n", argv[1]);
        return 1;
    }
    const std::vector<unsigned char>& pixels = image->getPixels();
    std::set<unsigned> colors;
    for (std::size_t i = 0; i + 3 < pixels.size(); i += 4)
        colors.insert(pixels[i] << 16 | pixels[i + 1] << 8 | pixels[i + 2]);
    std::printf("%s: %d x %d, %zu colours\n", argv[1], image->getWidth(), image->getHeight(), colors.size());
    return colors.size() < 16;
}
