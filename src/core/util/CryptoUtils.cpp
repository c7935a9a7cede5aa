/*
 * Hashes memory with OpenSSL and writes the digest as hexadecimal text. Both Sha1 overloads share
 * one helper, so equal bytes give equal digits whichever type holds them.
 */
#include "core/util/CryptoUtils.h"

#include <openssl/sha.h>

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace Brenvik {

namespace {

std::string Sha1OfMemory(const void* data, size_t size) {
    unsigned char digest[SHA_DIGEST_LENGTH];
    SHA1(static_cast<const unsigned char*>(data), size, digest);
    // The format applies to each byte, and the 02 keeps leading zeros: 10 becomes 0a, so 20 bytes
    // always give 40 digits.
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

}

std::string CryptoUtils::Sha1(std::string_view text) { return Sha1OfMemory(text.data(), text.size()); }
std::string CryptoUtils::Sha1(const Engine::Bytes& bytes) { return Sha1OfMemory(bytes.data(), bytes.size()); }

std::string CryptoUtils::Sha256(std::string_view text) {
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

}
