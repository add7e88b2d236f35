// A file of the package as it is, for whoever reads its bytes.
#pragma once

#include <string>

#include "engine/storage/resources.h"

namespace engine {

// Found by the endings ".bytes", ".json" and ".txt".
class DataFile final : public Asset {
 public:
    std::string bytes;
};

}  // namespace engine
