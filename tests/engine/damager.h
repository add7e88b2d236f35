// Damages files as bad disks, full ones and broken-off writes do.
#pragma once

#include <algorithm>
#include <random>
#include <string>

class Damager {
 public:
    // The same bytes with a few things wrong.
    std::string Damage(std::string bytes) {
        for (size_t count = Pick(3) + 1; count > 0 && !bytes.empty(); count--) {
            const size_t at = Pick(bytes.size());
            const size_t length = std::min(Pick(20), bytes.size() - at);
            const std::string piece = bytes.substr(Pick(bytes.size()), Pick(20));
            switch (Pick(6)) {
                case 0:
                    bytes[at] = static_cast<char>(bytes[at] ^ 1 << Pick(8));
                    break;
                case 1:
                    bytes[at] = static_cast<char>(Pick(256));
                    break;
                case 2:
                    bytes.erase(at, length);
                    break;
                case 3:
                    bytes.insert(at, piece);
                    break;
                case 4:
                    bytes.replace(at, length, hugeNumbers[Pick(std::size(hugeNumbers))]);
                    break;
                case 5:
                    if (Pick(4) == 0) bytes.resize(at);
                    break;
            }
        }
        return bytes;
    }

 private:
    size_t Pick(size_t count) { return random_() % count; }

    // As bytes and as text.
    inline static const std::string hugeNumbers[] = {std::string("\xff\xff\xff\xff"),
                                                     std::string("\xff\xff\xff\x7f"),
                                                     std::string("\0\0\0\x80", 4),
                                                     std::string("\xff\xff\xff\xff\7"),
                                                     "99999999999999999999",
                                                     "-1",
                                                     "1e999"};

    std::mt19937 random_{7};
};
