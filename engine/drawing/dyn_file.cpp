#include "engine/drawing/dyn_file.h"

#include "engine/base/fail.h"
#include "engine/storage/described_file.h"

namespace engine {

static constexpr std::string_view mark = "KDYN";

DynFile DynFile::Read(std::string_view bytes) {
    const DescribedFile described = DescribedFile::Read(mark, bytes);
    DynFile file;
    if (!ReadRecord(file, described.description, "a packed picture")) Fail("its description is damaged");
    file.png = described.content;
    return file;
}

std::string DynFile::Write() const { return DescribedFile{WriteRecord(*this), png}.Write(mark); }

}  // namespace engine
