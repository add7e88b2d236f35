/*
 * Loads a file with one of the listed endings by keeping its bytes unchanged.
 */
#include "engine/storage/data_file.h"

namespace engine {

namespace {

Ref<Asset> ReadDataFile(std::string_view bytes, const std::string&) {
    Ref<DataFile> file = new DataFile;
    file->bytes = bytes;
    return file;
}

}  // namespace

ASSET(DataFile, ReadDataFile, ".bytes", ".json", ".txt");

}  // namespace engine
