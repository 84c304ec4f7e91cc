#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

// A decoded picture in memory: RGBA rows from the top. Textures are made from it on the main thread.
class Image : public Ref {
public:
    static Image* create() { return static_cast<Image*>((new Image)->autorelease()); }
    Image() = default;

    // Where nothing is drawn, the size is enough, and read much sooner.
    enum class Extent { whole, size };
    // PNG or JPEG; false on bad data or a side above 4096.
    bool decode(std::string_view bytes, Extent extent = Extent::whole);
    void setPixels(int width, int height, std::vector<unsigned char> rgba);
    // PNG or JPEG by the name's ending, into the writable directory; JPEG drops alpha.
    bool saveToFile(const std::string& name) const;

    int getWidth() const { return m_width; }
    int getHeight() const { return m_height; }
    const std::vector<unsigned char>& getPixels() const { return m_pixels; }

private:
    int m_width = 0;
    int m_height = 0;
    std::vector<unsigned char> m_pixels;
};

}  // namespace engine
