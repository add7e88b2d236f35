// A file whose content needs a few words first: a mark of four letters, the length of the description, the
// description as JSON, and then the content as it is.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/value.h"

namespace engine {

struct DescribedFile {
    Value description;
    // Whoever reads or writes keeps these bytes.
    std::string_view content;

    // Throws std::runtime_error with the reason.
    static DescribedFile Read(std::string_view mark, std::string_view bytes);
    std::string Write(std::string_view mark) const;
};

}  // namespace engine
