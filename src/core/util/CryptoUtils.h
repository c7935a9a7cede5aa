#pragma once

#include <string>
#include <string_view>

#include "engine/storage/Files.h"

namespace Brenvik::CryptoUtils {

/// 40 lower-case hexadecimal digits.
std::string Sha1(std::string_view text);
std::string Sha1(const Engine::Bytes& bytes);

/// 64 lower-case hexadecimal digits.
std::string Sha256(std::string_view text);

}
