/*
 * Turns PNG or JPEG bytes into RGBA rows and back. Image::decode chooses a decoder by the first
 * bytes and takes over the result only on success, so a failed call leaves the image as it was.
 * Image::saveToFile chooses an encoder by the name's ending and passes the bytes to FileUtils.
 * Both JPEG functions set a return point first, since library errors jump there instead of
 * returning.
 */
#include "engine/render/Image.h"

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include <jpeglib.h>
#include <png.h>

#include "engine/io/FileUtils.h"

namespace engine {
namespace {

// Bounds the pixel buffer: 4096 * 4096 * 4 bytes are 64 MiB.
constexpr unsigned kMaxSide = 4096;

using Extent = Image::Extent;

struct Pixels {
    unsigned width = 0;
    unsigned height = 0;
    std::vector<unsigned char> rgba;
};

bool isSizeAllowed(unsigned width, unsigned height) {
    return width > 0 && height > 0 && width <= kMaxSide && height <= kMaxSide;
}

bool decodePng(std::string_view bytes, Extent extent, Pixels& pixels) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) return false;
    pixels.width = png.width;
    pixels.height = png.height;
    const bool allowed = isSizeAllowed(png.width, png.height);
    // The header alone has been read so far, so an oversized picture is turned down before its
    // pixels get memory. Leaving early means freeing the reader by hand; png_image_finish_read
    // does that itself.
    if (!allowed || extent == Extent::size) {
        png_image_free(&png);
        return allowed;
    }
    // PNG_IMAGE_SIZE depends on the format, so this comes first: a picture of 100 by 50 then needs
    // 20000 bytes.
    png.format = PNG_FORMAT_RGBA;
    pixels.rgba.resize(PNG_IMAGE_SIZE(png));
    return png_image_finish_read(&png, nullptr, pixels.rgba.data(), 0, nullptr) != 0;
}

// The JPEG library ends a failed call by a jump back to where its work began.
struct JpegErrors {
    // Must stay the first member: the handler gets a pointer to the manager and casts it to the
    // whole struct.
    jpeg_error_mgr manager;
    std::jmp_buf back;

    jpeg_error_mgr* install() {
        jpeg_std_error(&manager);
        // The library's default handler ends the process.
        manager.error_exit = [](j_common_ptr jpeg) {
            std::longjmp(reinterpret_cast<JpegErrors*>(jpeg->err)->back, 1);
        };
        manager.output_message = [](j_common_ptr) {};
        return &manager;
    }
};

// A picture of a few kilobytes can have thousands of scans, each as slow as a whole picture.
void limitScans(j_common_ptr jpeg) {
    constexpr int kMostScans = 100;
    // Ends in the jump of JpegErrors, so decodeJpeg returns false.
    if (reinterpret_cast<j_decompress_ptr>(jpeg)->input_scan_number > kMostScans) jpeg->err->error_exit(jpeg);
}

bool decodeJpeg(std::string_view bytes, Extent extent, Pixels& pixels) {
    jpeg_decompress_struct jpeg;
    JpegErrors errors;
    jpeg.err = errors.install();
    // Gives 0 at first and 1 after a jump. A jump runs no destructors, so the pixel buffer belongs
    // to the caller, and no object that needs one should be created between here and the last
    // library call.
    if (setjmp(errors.back)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_create_decompress(&jpeg);
    // Attached after jpeg_create_decompress, which clears the struct except for its error manager.
    jpeg_progress_mgr progress{};
    progress.progress_monitor = limitScans;
    jpeg.progress = &progress;
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    pixels.width = jpeg.image_width;
    pixels.height = jpeg.image_height;
    const bool allowed = isSizeAllowed(pixels.width, pixels.height);
    if (allowed && extent == Extent::whole) {
        // jpeg_read_header sets a default colour space, so the choice has to follow it. The
        // library fills the missing alpha with 255.
        jpeg.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&jpeg);
        pixels.rgba.resize(std::size_t{4} * pixels.width * pixels.height);
        while (jpeg.output_scanline < jpeg.output_height) {
            // The library advances output_scanline with each row read, which moves the target on.
            JSAMPROW row = pixels.rgba.data() + std::size_t{4} * pixels.width * jpeg.output_scanline;
            jpeg_read_scanlines(&jpeg, &row, 1);
        }
        jpeg_finish_decompress(&jpeg);
    }
    jpeg_destroy_decompress(&jpeg);
    return allowed;
}

std::string encodePng(const Image& image) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = static_cast<png_uint_32>(image.getWidth());
    png.height = static_cast<png_uint_32>(image.getHeight());
    png.format = PNG_FORMAT_RGBA;
    std::string bytes;
    // An upper bound for the encoded size; the call replaces it with the real one, and the second
    // resize trims the string.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    bytes.resize(size);
    if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, image.getPixels().data(), 0, nullptr))
        return "";
    bytes.resize(size);
    return bytes;
}

std::string encodeJpeg(const Image& image) {
    jpeg_compress_struct jpeg;
    JpegErrors errors;
    unsigned char* buffer = nullptr;
    unsigned long size = 0;
    jpeg.err = errors.install();
    if (setjmp(errors.back)) {
        jpeg_destroy_compress(&jpeg);
        std::free(buffer);
        return "";
    }
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &buffer, &size);
    jpeg.image_width = static_cast<JDIMENSION>(image.getWidth());
    jpeg.image_height = static_cast<JDIMENSION>(image.getHeight());
    jpeg.input_components = 4;
    // The fourth byte is skipped, not blended. jpeg_set_defaults derives its settings from this
    // colour space, so it must be called afterwards.
    jpeg.in_color_space = JCS_EXT_RGBX;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        auto* row = const_cast<JSAMPROW>(image.getPixels().data()) +
                    std::size_t{4} * jpeg.image_width * jpeg.next_scanline;
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    // The buffer came from the library by malloc and is the caller's to free; its size is final
    // only after jpeg_finish_compress.
    std::string bytes(reinterpret_cast<char*>(buffer), size);
    std::free(buffer);
    return bytes;
}

// `ending` must be in lower case, as only the name is lowered: "A.PNG" matches ".png". The length
// check keeps the start of the comparison inside the name.
bool hasEnding(const std::string& name, std::string_view ending) {
    return name.size() >= ending.size() &&
           std::equal(ending.begin(), ending.end(), name.end() - static_cast<std::ptrdiff_t>(ending.size()),
                      [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b - 'A' + 'a' : b); });
}

}  // namespace

bool Image::decode(std::string_view bytes, Extent extent) {
    // Whatever lacks the PNG mark goes to the JPEG decoder, which fails on foreign or empty data.
    const bool isPng = bytes.size() > 8 && std::memcmp(bytes.data(), "\x89PNG", 4) == 0;
    Pixels pixels;
    if (!(isPng ? decodePng : decodeJpeg)(bytes, extent, pixels)) return false;
    m_width = static_cast<int>(pixels.width);
    m_height = static_cast<int>(pixels.height);
    // Empty after Extent::size; saveToFile then returns false.
    m_pixels = std::move(pixels.rgba);
    return true;
}

void Image::setPixels(int width, int height, std::vector<unsigned char> rgba) {
    m_width = width;
    m_height = height;
    m_pixels = std::move(rgba);
    // Makes the buffer fit the stated size, on which the encoders rely: missing bytes become 0,
    // surplus ones are dropped.
    m_pixels.resize(std::size_t{4} * static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
}

bool Image::saveToFile(const std::string& name) const {
    if (m_pixels.empty()) return false;
    std::string bytes;
    // With another ending `bytes` stays empty, and no file is written.
    if (hasEnding(name, ".png")) bytes = encodePng(*this);
    if (hasEnding(name, ".jpg") || hasEnding(name, ".jpeg")) bytes = encodeJpeg(*this);
    return !bytes.empty() && FileUtils::instance().writeFile(name, bytes);
}

}  // namespace engine
