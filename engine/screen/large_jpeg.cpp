#include "engine/screen/large_jpeg.h"

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <vector>

#include <jpeglib.h>

namespace engine {

namespace {

struct Errors : jpeg_error_mgr {
    Errors() {
        jpeg_std_error(this);
        error_exit = [](j_common_ptr about) {
            char reason[JMSG_LENGTH_MAX];
            about->err->format_message(about, reason);
            throw std::runtime_error(reason);
        };
        output_message = [](j_common_ptr) {};
    }
};

struct Reader : jpeg_decompress_struct {
    explicit Reader(Errors& errors) : jpeg_decompress_struct{} {
        err = &errors;
        jpeg_create_decompress(this);
        constexpr long mostMemory = 1 << 29;
        mem->max_memory_to_use = mostMemory;
    }
    Reader(const Reader&) = delete;
    ~Reader() { jpeg_destroy_decompress(this); }
};

struct Writer : jpeg_compress_struct {
    explicit Writer(Errors& errors) : jpeg_compress_struct{} {
        err = &errors;
        jpeg_create_compress(this);
        jpeg_mem_dest(this, &bytes, &size);
    }
    Writer(const Writer&) = delete;
    ~Writer() {
        jpeg_destroy_compress(this);
        std::free(bytes);
    }

    unsigned char* bytes = nullptr;
    unsigned long size = 0;
};

// By what its sides can be divided.
unsigned DivisorOf(const Reader& photo, Vec2 enough) {
    constexpr unsigned longestSide = 8192, most = 8;
    const auto [shorter, longer] = std::minmax(photo.image_width, photo.image_height);
    const auto needed = static_cast<unsigned>(std::max({enough.x, enough.y, 1.0f}));
    unsigned divisor = 1;
    while (divisor < most && (shorter / (2 * divisor) >= needed || longer / divisor > longestSide))
        divisor *= 2;
    return divisor;
}

}  // namespace

std::string SmallerJpeg(std::string_view file, Vec2 enough) {
    // What is no JPEG file, or not a whole one, is told by who reads it.
    if (!file.starts_with("\xff\xd8") || file.rfind("\xff\xd9") == file.npos) return std::string(file);
    Errors errors;
    Reader photo(errors);
    jpeg_mem_src(&photo, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    // There it tells how the camera was held.
    constexpr int notes = JPEG_APP0 + 1;
    jpeg_save_markers(&photo, notes, 0xffff);
    jpeg_read_header(&photo, TRUE);
    // Squares of 8 by 8 pixels take at least a bit each.
    const bool isWhole = uint64_t{photo.image_width} * photo.image_height / (8 * 64) <= file.size();
    photo.scale_denom = isWhole ? DivisorOf(photo, enough) : 1;
    if (photo.scale_denom == 1) return std::string(file);

    photo.scale_num = 1;
    photo.out_color_space = photo.jpeg_color_space;
    jpeg_start_decompress(&photo);
    Writer smaller(errors);
    smaller.image_width = photo.output_width;
    smaller.image_height = photo.output_height;
    smaller.input_components = photo.output_components;
    smaller.in_color_space = photo.jpeg_color_space;
    jpeg_set_defaults(&smaller);
    jpeg_set_colorspace(&smaller, photo.jpeg_color_space);
    constexpr int finest = 95;
    jpeg_set_quality(&smaller, finest, TRUE);
    jpeg_start_compress(&smaller, TRUE);
    for (const jpeg_marker_struct* note = photo.marker_list; note; note = note->next)
        jpeg_write_marker(&smaller, note->marker, note->data, note->data_length);
    std::vector<JSAMPLE> pixels(size_t{photo.output_width} * photo.output_components);
    for (JSAMPROW row = pixels.data(); photo.output_scanline < photo.output_height;) {
        jpeg_read_scanlines(&photo, &row, 1);
        jpeg_write_scanlines(&smaller, &row, 1);
    }
    jpeg_finish_compress(&smaller);
    return {reinterpret_cast<const char*>(smaller.bytes), smaller.size};
}

}  // namespace engine
