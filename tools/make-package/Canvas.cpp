#include "Canvas.h"

#include <cstdio>
// The library's header needs FILE.
#include <jpeglib.h>
#include <png.h>

#include <memory>
#include <stdexcept>

void Canvas::blend(int column, int row, const Colour& colour) {
    if (column < 0 || row < 0 || column >= m_width || row >= m_height || colour.a <= 0) return;
    Colour& pixel = m_pixels[std::size_t(row) * m_width + column];
    const float alpha = colour.a + pixel.a * (1 - colour.a);
    pixel = pixel.mixed(colour, colour.a / alpha);
    pixel.a = alpha;
}

void Canvas::place(const Canvas& picture, int left, int top) {
    for (int row = 0; row < picture.m_height; ++row)
        for (int column = 0; column < picture.m_width; ++column)
            blend(left + column, top + row, picture.m_pixels[std::size_t(row) * picture.m_width + column]);
}

std::vector<std::uint8_t> Canvas::bytes(int channels) const {
    std::vector<std::uint8_t> result;
    result.reserve(m_pixels.size() * std::size_t(channels));
    for (const Colour& pixel : m_pixels) {
        const float parts[] = {pixel.r, pixel.g, pixel.b, pixel.a};
        for (int channel = 0; channel < channels; ++channel)
            result.push_back(std::uint8_t(std::clamp(parts[channel], 0.0f, 1.0f) * 255 + 0.5f));
    }
    return result;
}

void Canvas::save(const std::string& path) const {
    if (path.ends_with(".jpg")) return saveJpeg(path);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(m_width);
    image.height = png_uint_32(m_height);
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_write_to_file(&image, path.c_str(), 0, bytes(4).data(), 0, nullptr))
        throw std::runtime_error(path + ": " + image.message);
}

void Canvas::saveJpeg(const std::string& path) const {
    const std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(path.c_str(), "wb"), std::fclose);
    if (!file) throw std::runtime_error(path + ": can't be written");
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, file.get());
    jpeg.image_width = JDIMENSION(m_width);
    jpeg.image_height = JDIMENSION(m_height);
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<std::uint8_t> pixels = bytes(3);
    while (jpeg.next_scanline < jpeg.image_height) {
        JSAMPROW row = &pixels[std::size_t(jpeg.next_scanline) * m_width * 3];
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
}
