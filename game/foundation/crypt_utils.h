// Digests that tell texts and files apart. They keep no secret.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game::PAVEN {

class CryptUtils {
 public:
    // MD5 in capital letters, 32 of them. Text counts in the encoding that it is in: UTF-8, as a rule.
    static std::string Md5(std::string_view bytes);
    // The usual CRC-32; its highest bit is a sign here.
    static int32_t CRC32(std::string_view bytes);
};

}  // namespace game::PAVEN
