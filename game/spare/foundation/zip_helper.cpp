/*
 * Packs files into zip archives and unpacks them with libzip, building and reading each archive
 * wholly in memory. For packing, Add gathers names and contents from the disk, Pack turns them
 * into the bytes of an archive, and Write stores these. For unpacking, Unpack reads all entries
 * before UnzipStream writes them out or hands them back. Failures travel as exceptions, while the
 * smart pointers give back the library's handles.
 */
#include "game/spare/foundation/zip_helper.h"

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <memory>
#include <optional>
#include <stdexcept>

#include <zip.h>

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace game {

using namespace engine;
namespace fs = std::filesystem;

namespace {

constexpr int smallestSize = 9;

// Makes a C function that ends a handle into a deleter for unique_ptr. An Archive that is dropped
// is discarded, so its changes are lost unless zip_close has run.
template <auto End>
struct EndWith {
    void operator()(auto* what) const { End(what); }
};
using Archive = std::unique_ptr<zip_t, EndWith<zip_discard>>;
using Source = std::unique_ptr<zip_source_t, EndWith<zip_source_free>>;
using Entry = std::unique_ptr<zip_file_t, EndWith<zip_fclose>>;

[[noreturn]] void Fail(std::string_view reason) {
    throw std::runtime_error(fmt::format("The zip archive is no good: {}", reason));
}

Source MakeSource(std::string_view bytes) {
    // The 0 means that the library neither copies nor frees the bytes. They must outlive the
    // source, and in Pack they must last until zip_close has read them.
    return Source(zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr));
}

// The archive takes a share in the source.
Archive Open(const Source& source, int flags) {
    zip_error_t error;
    zip_error_init(&error);
    // Opening uses up one reference when it succeeds, so this extra one leaves the caller's own
    // intact. When it fails, the extra one is still ours and is given back below.
    zip_source_keep(source.get());
    Archive archive(zip_open_from_source(source.get(), flags, &error));
    if (archive) return archive;
    zip_source_free(source.get());
    // Copied into a string first, because the text belongs to the error that the next line clears.
    const std::string reason = zip_error_strerror(&error);
    zip_error_fini(&error);
    Fail(reason);
}

std::string EntryName(std::string_view path, std::string_view root) {
    // With the root "/data/kites", "/data/kites/red/a.png" becomes "red/a.png": the root goes
    // first, then the slash that is left in front.
    if (path.starts_with(root)) path.remove_prefix(root.size());
    std::string name(path);
    std::ranges::replace(name, '\\', '/');
    // If nothing but slashes is left, the search finds no position; the minimum then gives an
    // empty name where substr would throw.
    return name.substr(std::min(name.find_first_not_of('/'), name.size()));
}

std::string Pack(std::string_view root, const std::vector<ZipHelper::MemoryFile>& files) {
    if (files.empty()) return "PK\5\6" + std::string(18, '\0');  // the library makes none without files
    const Source target = MakeSource({});
    Archive archive = Open(target, ZIP_TRUNCATE);
    for (const auto& [name, bytes] : files) {
        Source source = MakeSource(bytes);
        // Of several files of one name, the last counts: it would also lie there after unpacking.
        const zip_int64_t added =
            zip_file_add(archive.get(), EntryName(name, root).c_str(), source.get(), ZIP_FL_OVERWRITE);
        if (added < 0) Fail(zip_strerror(archive.get()));
        // From a successful add on, the archive owns the source. Letting go before the check above
        // would leak it on failure, and not letting go at all would free it twice.
        source.release();
        const auto index = static_cast<zip_uint64_t>(added);
        zip_set_file_compression(archive.get(), index, ZIP_CM_DEFLATE, smallestSize);
        zip_file_set_mtime(archive.get(), index, std::time(nullptr), 0);
    }
    // The packing happens here, when the library reads the sources and writes to the target.
    // Success also frees the archive, so the pointer must let go of it; after a failure it still
    // discards it.
    if (zip_close(archive.get()) != 0) Fail(zip_strerror(archive.get()));
    archive.release();

    zip_stat_t stat;
    // The target outlives the closed archive thanks to the reference kept in Open, and now holds
    // the finished bytes.
    if (zip_source_stat(target.get(), &stat) != 0 || zip_source_open(target.get()) != 0)
        Fail(zip_error_strerror(zip_source_error(target.get())));
    std::string result(stat.size, '\0');
    zip_source_read(target.get(), result.data(), result.size());
    zip_source_close(target.get());
    return result;
}

void Add(std::vector<ZipHelper::MemoryFile>& files, const fs::path& path) {
    if (fs::is_directory(path)) {
        // Takes in the files of all subfolders, but not the folders themselves, so an empty one
        // leaves no trace in the archive.
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(path))
            if (entry.is_regular_file()) Add(files, entry.path());
        return;
    }
    std::optional<std::string> bytes = ReadFile(path);
    if (!bytes) throw std::runtime_error(path.native() + " can't be packed");
    files.emplace_back(path.native(), std::move(*bytes));
}

void Write(const fs::path& path, std::string_view bytes) {
    if (path.has_parent_path()) fs::create_directories(path.parent_path());
    if (!WriteFile(path, bytes)) throw std::runtime_error(path.native() + " can't be written");
}

bool LeadsOut(const fs::path& name) {
    // Compares whole parts of the path: "a/../b" is refused, while "a..b" is an ordinary name.
    return name.is_absolute() || std::ranges::find(name, "..") != name.end();
}

// All entries; folders have no bytes, and a "/" at their end.
std::vector<ZipHelper::MemoryFile> Unpack(std::string_view bytes) {
    const Source source = MakeSource(bytes);
    const Archive archive = Open(source, ZIP_RDONLY);
    std::vector<ZipHelper::MemoryFile> files;
    const auto count = static_cast<zip_uint64_t>(zip_get_num_entries(archive.get(), 0));
    for (zip_uint64_t index = 0; index < count; index++) {
        const Entry entry(zip_fopen_index(archive.get(), index, 0));
        if (!entry) Fail(zip_strerror(archive.get()));
        auto& [name, content] = files.emplace_back(zip_get_name(archive.get(), index, 0), "");
        // What the archive says of its sizes is not believed.
        char piece[1 << 14];
        // Reads until nothing more comes: an entry of 40000 bytes takes at least three rounds with
        // a piece of 16384. A negative count is an error and ends the loop, too.
        zip_int64_t got = 0;
        while ((got = zip_fread(entry.get(), piece, sizeof piece)) > 0)
            content.append(piece, static_cast<size_t>(got));
        if (got < 0) Fail(zip_file_strerror(entry.get()));
    }
    return files;
}

}  // namespace

std::string ZipHelper::CreateZip(std::string_view sourceFilePath) {
    std::vector<MemoryFile> files;
    Add(files, sourceFilePath);
    return Pack(sourceFilePath, files);
}

void ZipHelper::CreateZip(std::string_view sourceFilePath, std::string_view destinationZipFilePath) {
    // The archive is complete in memory before the destination is opened, so a failure in packing
    // leaves an older file there as it was.
    Write(destinationZipFilePath, CreateZip(sourceFilePath));
}

void ZipHelper::CreateZip(const std::vector<std::string>& files, std::string_view parentPath,
                          std::string_view dest) {
    std::vector<MemoryFile> all;
    // A folder in the list brings in all the files below it.
    for (const std::string& file : files) Add(all, file);
    Write(dest, Pack(parentPath, all));
}

std::string ZipHelper::CreateZip(std::string_view path, const std::vector<MemoryFile>& memoryFiles) {
    return Pack(path, memoryFiles);
}

void ZipHelper::UnzipFile(std::string_view srcDirPath, std::string_view destDirPath) {
    // Despite its name, srcDirPath is the path of the archive file itself.
    const std::optional<std::string> archive = ReadFile(srcDirPath);
    if (!archive) throw std::runtime_error(fmt::format("There is no archive {}", srcDirPath));
    UnzipStream(*archive, destDirPath);
}

void ZipHelper::UnzipStream(std::string_view archive, std::string_view destDirPath) {
    try {
        const std::vector<MemoryFile> files = Unpack(archive);
        // All names are checked before the first file is written, so one bad name means that
        // nothing is unpacked.
        for (const auto& [name, bytes] : files)
            if (LeadsOut(name)) Fail(name + " would leave its folder");
        for (const auto& [name, bytes] : files) {
            // Joined as plain text, so destDirPath must bring its own slash at the end: "out/" and
            // "a/b.png" give "out/a/b.png". An entry that ends in "/" has no file name and becomes
            // a folder.
            const fs::path target = std::string(destDirPath) + name;
            if (target.has_filename()) {
                Write(target, bytes);
            } else {
                fs::create_directories(target);
            }
        }
    } catch (const std::exception& error) {
        LogError(error.what());
        // The log line doesn't replace the exception; callers must still expect it.
        throw;
    }
}

std::vector<ZipHelper::MemoryFile> ZipHelper::UnzipStream(std::string_view archive) {
    std::vector<MemoryFile> files = Unpack(archive);
    // Folder entries carry no content, so those who want the files in memory don't get them.
    std::erase_if(files, [](const MemoryFile& file) { return file.first.ends_with('/'); });
    return files;
}

}  // namespace game
