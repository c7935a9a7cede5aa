/*
 * Packs and unpacks gzip data in memory with zlib. Compression reserves the worst-case size and
 * runs in one pass; decompression goes through a fixed buffer piece by piece, since the final size
 * isn't known beforehand.
 */
#include "core/util/Gzip.h"

#include <zlib.h>

#include "engine/base/Error.h"

namespace Brenvik {

namespace {
// Adding 16 makes zlib use the gzip header and trailer instead of its own.
constexpr int GzipWindow = MAX_WBITS + 16;
constexpr size_t GzipBuffer = 8192;
}

Engine::Bytes Gzip::CompressBytes(const Engine::Bytes& bytes) {
    if (bytes.empty()) return bytes;
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    // deflateBound gives an upper bound for the output, so the single call with Z_FINISH has room
    // to end; the resize below trims the rest.
    Engine::Bytes result(deflateBound(&stream, bytes.size()));
    stream.next_in = const_cast<Bytef*>(bytes.data());
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = result.data();
    stream.avail_out = static_cast<uInt>(result.size());
    deflate(&stream, Z_FINISH);
    result.resize(stream.total_out);
    deflateEnd(&stream);
    return result;
}

Engine::Bytes Gzip::DecompressBytes(const Engine::Bytes& bytes, size_t limit) {
    if (bytes.empty()) return bytes;
    z_stream stream{};
    if (inflateInit2(&stream, GzipWindow) != Z_OK) throw std::bad_alloc();
    // Frees zlib's state on every way out, including the throws in the loop.
    std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = const_cast<Bytef*>(bytes.data());
    stream.avail_in = static_cast<uInt>(bytes.size());

    Engine::Bytes result;
    unsigned char buffer[GzipBuffer];
    int status = Z_OK;
    while (status != Z_STREAM_END) {
        stream.next_out = buffer;
        stream.avail_out = GzipBuffer;
        status = inflate(&stream, Z_NO_FLUSH);
        // Input that ends early gives Z_BUF_ERROR, often without a message, hence the fallback
        // text.
        if (status != Z_OK && status != Z_STREAM_END)
            throw Engine::FormatError(stream.msg ? stream.msg : "the gzip stream breaks off");
        result.insert(result.end(), buffer, stream.next_out);
        // Checked after each piece, so the result passes the limit by at most 8192 bytes before
        // this throws; exactly the limit is allowed.
        if (result.size() > limit) throw Engine::FormatError("the gzip stream grows past its limit");
        if (status == Z_STREAM_END && stream.avail_in > 0) { // another part follows
            // The reset keeps the unread input, so the next part is appended to the same result.
            // Trailing bytes that aren't gzip make the next inflate fail.
            inflateReset(&stream);
            status = Z_OK;
        }
    }
    return result;
}

}
