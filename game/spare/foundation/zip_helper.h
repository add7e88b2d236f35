// Packs files into zip archives, and unpacks them. All here throw std::runtime_error or what the file system
// throws.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

class ZipHelper {
 public:
    // A name and its bytes.
    using MemoryFile = std::pair<std::string, std::string>;

    // Packs all files in a folder and below it; their names begin there.
    static std::string CreateZip(std::string_view sourceFilePath);
    static void CreateZip(std::string_view sourceFilePath, std::string_view destinationZipFilePath);
    // Packs these files, and all that is below these folders. Their names begin behind `parentPath`.
    static void CreateZip(const std::vector<std::string>& files, std::string_view parentPath,
                          std::string_view dest);
    // Packs files that are in memory. Where their names begin with `path`, that is left out.
    static std::string CreateZip(std::string_view path, const std::vector<MemoryFile>& memoryFiles);

    // Unpacks an archive file. `destDirPath` is put in front of the names as it is, so it ends with a "/".
    static void UnzipFile(std::string_view srcDirPath, std::string_view destDirPath);
    // The same for the bytes of an archive. One with a name that leads out of there is refused as a whole.
    static void UnzipStream(std::string_view archive, std::string_view destDirPath);
    static std::vector<MemoryFile> UnzipStream(std::string_view archive);
};

}  // namespace game
