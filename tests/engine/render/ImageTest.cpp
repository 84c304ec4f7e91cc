/*
 * Checks that Image decodes an ordinary progressive JPEG but refuses one that repeats its last
 * scan a thousand more times. libjpeg encodes the picture in memory, and the test splices its
 * bytes, so no file is needed.
 */
#include "engine/render/Image.h"

#include <cstdio>
#include <cstdlib>

#include <jpeglib.h>

#include <gtest/gtest.h>

using namespace engine;

namespace {

std::string encodeProgressive(int side) {
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    unsigned char* buffer = nullptr;
    unsigned long size = 0;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &buffer, &size);
    jpeg.image_width = jpeg.image_height = static_cast<JDIMENSION>(side);
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_simple_progression(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<unsigned char> row(static_cast<std::size_t>(3 * side), 90);
    for (JSAMPROW line = row.data(); jpeg.next_scanline < jpeg.image_height;)
        jpeg_write_scanlines(&jpeg, &line, 1);
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    // The memory destination leaves its malloc'ed buffer to the caller, so the bytes are copied
    // before std::free.
    std::string bytes(reinterpret_cast<char*>(buffer), size);
    std::free(buffer);
    return bytes;
}

TEST(ImageTest, APictureOfThousandsOfScansIsRefused) {
    const std::string picture = encodeProgressive(64);
    Image image;
    EXPECT_TRUE(image.decode(picture));

    constexpr int kEndMarker = 2;
    // JPEG puts a zero after an FF byte in coded data, so the last such pair begins the header of
    // the last scan.
    const std::size_t lastScan = picture.rfind("\xFF\xDA");
    const std::string scan = picture.substr(lastScan, picture.size() - lastScan - kEndMarker);
    std::string endless = picture.substr(0, lastScan);
    for (int i = 0; i < 1000; ++i) endless += scan;
    EXPECT_FALSE(image.decode(endless + picture.substr(picture.size() - kEndMarker)));
}

}  // namespace
