#include "engine/net/gzip.h"

#include <zlib.h>

#include "engine/net/HttpClient.h"

namespace engine {
namespace {

constexpr std::size_t kFirstRoom = 4096;
// A packed reply may grow as long as a plain one.
constexpr std::size_t kLongestReply = HttpClient::kLongestReply;

void setInput(z_stream& stream, const std::string& text) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = static_cast<uInt>(text.size());
}

void setOutput(z_stream& stream, std::string& text, std::size_t start) {
    stream.next_out = reinterpret_cast<Bytef*>(text.data() + start);
    stream.avail_out = static_cast<uInt>(text.size() - start);
}

}  // namespace

std::string packGzip(const std::string& text) {
    z_stream stream{};
    constexpr int kGzip = 16;
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, MAX_WBITS + kGzip, MAX_MEM_LEVEL,
                     Z_DEFAULT_STRATEGY) != Z_OK)
        return "";
    std::string packed(deflateBound(&stream, text.size()), 0);
    setInput(stream, text);
    setOutput(stream, packed, 0);
    const bool isDone = deflate(&stream, Z_FINISH) == Z_STREAM_END;
    packed.resize(isDone ? stream.total_out : 0);
    deflateEnd(&stream);
    return packed;
}

std::string unpackGzip(const std::string& packed) {
    z_stream stream{};
    constexpr int kGzipOrZlib = 32;
    if (inflateInit2(&stream, MAX_WBITS + kGzipOrZlib) != Z_OK) return "";
    setInput(stream, packed);
    std::string text;
    int status = Z_OK;
    while (status == Z_OK && stream.total_out <= kLongestReply) {
        text.resize(std::min(text.size() * 2 + kFirstRoom, kLongestReply + 1));
        setOutput(stream, text, stream.total_out);
        status = inflate(&stream, Z_NO_FLUSH);
    }
    text.resize(status == Z_STREAM_END && stream.total_out <= kLongestReply ? stream.total_out : 0);
    inflateEnd(&stream);
    return text;
}

}  // namespace engine
