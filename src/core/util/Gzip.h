#pragma once

#include "engine/storage/Files.h"

/// The gzip format both ways. Empty stays empty.
namespace Brenvik::Gzip {

inline constexpr size_t LargestResult = size_t{64} << 20;

Engine::Bytes CompressBytes(const Engine::Bytes& bytes);

/// Throws FormatError for what is no gzip, for a stream that breaks off, and for one that grows past `limit`.
Engine::Bytes DecompressBytes(const Engine::Bytes& bytes, size_t limit = LargestResult);

}
