// What the file helper does with files and folders on the disk.
#include <algorithm>
#include <filesystem>
#include <system_error>

#include <fmt/core.h>

#include "engine/base/checksum.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "game/data/file_helper.h"

namespace game {

namespace fs = std::filesystem;

namespace {

// Compares whole folder names after links and ".." are resolved, also for paths that don't exist
// yet. From /a to /a/b the way is "b", and to /a itself it is ".": both count as in. To /ab it is
// "../ab", which a comparison of the texts would have got wrong. An empty way means that the two
// have no common root.
bool IsSameOrIn(const fs::path& outer, const fs::path& inner) {
    const fs::path way =
        fs::weakly_canonical(inner / "").lexically_relative(fs::weakly_canonical(outer / ""));
    return !way.empty() && *way.begin() != "..";
}

// Otherwise the walk through src could come upon its own copies. The callers catch what is thrown,
// log it and return false.
void RefuseToCopyInto(const fs::path& src, const fs::path& dest) {
    if (IsSameOrIn(src, dest))
        throw std::runtime_error(
            fmt::format("{} is not copied into itself: {}", src.native(), dest.native()));
}

// An old file stays whole until the new one is.
void CopyWhole(const fs::path& src, const fs::path& dest) {
    std::error_code none;
    // The same file, perhaps by way of a link, needs no copy. When dest doesn't exist yet this is
    // false, and the copy goes on.
    if (fs::equivalent(src, dest, none)) return;
    fs::path fresh = dest;
    // The new file is written beside the old one, as "a.png.new" for "a.png". In the same folder,
    // rename can put it in place without copying again.
    fresh += ".new";
    try {
        // A ".new" that was left behind by a broken copy is overwritten.
        fs::copy_file(src, fresh, fs::copy_options::overwrite_existing);
        fs::rename(fresh, dest);
    } catch (const fs::filesystem_error&) {
        // The error code keeps a failed removal from hiding the error that is passed on below.
        fs::remove(fresh, none);
        throw;
    }
}

// Builds the bits from what the disk tells: a writable folder ".cache" is Hidden and Directory, 2
// + 16 = 18.
uint32_t AttributesOf(const fs::directory_entry& entry) {
    uint32_t attributes = 0;
    const auto add = [&](bool has, FileAttributes attribute) {
        if (has) attributes |= static_cast<uint32_t>(attribute);
    };
    add((entry.status().permissions() & fs::perms::owner_write) == fs::perms::none, FileAttributes::ReadOnly);
    add(entry.path().filename().native().starts_with('.'), FileAttributes::Hidden);
    add(entry.is_directory(), FileAttributes::Directory);
    // Has to come last, as Normal means that none of the others was set.
    add(attributes == 0, FileAttributes::Normal);
    return attributes;
}

void CopyChildren(const fs::path& from, const fs::path& to, const FileHelper::Names& extensions,
                  const FileHelper::Names& folders, bool cover,
                  const std::function<void(const std::string&)>& notify) {
    // Holds for the outermost folder too: if its own name is ignored, nothing is copied.
    if (FileHelper::IsIgnoreFolder(from.native(), folders)) return;
    // Folders are gathered now and entered after the loop, so a folder's own files are copied
    // before those further down.
    std::vector<fs::path> inner;
    for (const fs::directory_entry& entry : fs::directory_iterator(from)) {
        if (entry.is_directory()) inner.push_back(entry.path());
        if (!entry.is_regular_file()) continue;
        const fs::path target = to / entry.path().filename();
        if (FileHelper::IsIgnoreFile(target.native(), extensions) || (!cover && fs::exists(target))) continue;
        // The folder is made only when a first file goes into it, so one without files to copy
        // doesn't appear. One that is there already keeps its permissions.
        if (!fs::exists(to)) {
            fs::create_directories(to);
            fs::permissions(to, fs::status(from).permissions());
        }
        CopyWhole(entry.path(), target);
        // Called after the copy is in place. Files that were skipped aren't reported.
        if (notify) notify(target);
    }
    for (const fs::path& folder : inner)
        CopyChildren(folder, to / folder.filename(), extensions, folders, cover, notify);
}

}  // namespace

bool FileHelper::WriteBytesToFile(const std::string& path, std::string_view bytes, int64_t length) {
    const fs::path folder = fs::path(path).parent_path();
    // A bare "a.txt" has no folder to make.
    if (!folder.empty()) ConfirmDirectory(folder);
    // The length is kept within what there is: of 5 bytes, a length of 9 writes 5, and -1 writes
    // an empty file.
    return WriteFile(path, bytes.substr(0, static_cast<size_t>(std::max<int64_t>(length, 0))));
}

bool FileHelper::WriteTextToFile(const std::string& path, std::string_view text) {
    return WriteBytesToFile(path, text, static_cast<int64_t>(text.size()));
}

bool FileHelper::CopyFile(const std::string& src, const std::string& dest, bool overwrite) {
    if (!fs::is_regular_file(src)) return false;
    if (!overwrite && fs::exists(dest))
        throw fs::filesystem_error("The file is there already", dest,
                                   std::make_error_code(std::errc::file_exists));
    // A folder that can't be made is only logged here; the copy then fails and throws.
    ConfirmDirectory(fs::path(dest).parent_path());
    CopyWhole(src, dest);
    return true;
}

bool FileHelper::CopyDirectoryAllChildren(
    const std::string& scr_folder, const std::string& dest_folder, const Names& ignore_extensions,
    const Names& ignore_folders, bool is_cover,
    const std::function<void(const std::string& target)>& notify_callback) {
    try {
        RefuseToCopyInto(scr_folder, dest_folder);
        // What was copied before an error stays.
        CopyChildren(scr_folder, dest_folder, ignore_extensions, ignore_folders, is_cover, notify_callback);
        return true;
    } catch (const std::exception& error) {
        LogError(error.what());
        return false;
    }
}

bool FileHelper::CopyDirectoryToFlatFolder(const std::string& src, const std::string& dest,
                                           const Names& ignore_extensions) {
    try {
        RefuseToCopyInto(src, dest);
        // It is emptied first.
        RefuseToCopyInto(dest, src);
        // Opened before the target is emptied: if src is missing this throws, and the old files in
        // dest survive.
        const fs::recursive_directory_iterator files(src);
        if (fs::exists(dest) && !fs::is_empty(dest)) fs::remove_all(dest);
        fs::create_directories(dest);
        for (const fs::directory_entry& entry : files) {
            if (!entry.is_regular_file() || IsIgnoreFile(entry.path().native(), ignore_extensions)) continue;
            // generic_string separates with "/" on each platform, which the replacement below
            // relies on.
            std::string name = entry.path().lexically_relative(src).generic_string();
            std::ranges::replace(name, '/', '_');
            const fs::path target = fs::path(dest) / name;
            Log("{}\n=>\n{}", entry.path().native(), target.native());
            CopyWhole(entry.path(), target);
        }
        return true;
    } catch (const std::exception& error) {
        LogError(error.what());
        return false;
    }
}

bool FileHelper::IsIgnoreFile(std::string_view file, const Names& extensions) {
    // A dot before the last "/" belongs to a folder: "a.b/c" has no extension, while
    // "x/a.png.meta" has ".meta". The names in the list therefore need their dot, and the letter
    // case must match.
    const size_t dot = file.find_last_of("./");
    const std::string_view extension = dot == file.npos || file[dot] == '/' ? "" : file.substr(dot);
    return std::ranges::find(extensions, extension) != extensions.end();
}

bool FileHelper::IsIgnoreFolder(std::string_view path, const Names& folders) {
    while (path.ends_with('/')) path.remove_suffix(1);
    // Without a "/", rfind gives npos, and adding 1 makes that 0, so the whole text is the name.
    // "a/Temp/" is compared as "Temp".
    return std::ranges::find(folders, path.substr(path.rfind('/') + 1)) != folders.end();
}

// The two are joined as plain text, so path has to end with its own "/". A file that isn't there
// is no error.
void FileHelper::DeleteFile(const std::string& path, const std::string& name) { fs::remove(path + name); }

bool FileHelper::DeleteFiles(const std::string& path, const std::string& filesName) {
    std::error_code error;
    const fs::path file = fs::path(path) / filesName;
    // A folder of that name is left alone and gives false, as does a file that can't be removed.
    return fs::is_regular_file(file, error) && fs::remove(file, error);
}

void FileHelper::DeleteAllChild(const std::string& path, FileAttributes filter) {
    if (!fs::is_directory(path)) return;
    // Gathered first, because removing entries during the walk could upset it. One shared bit is
    // enough to spare an entry; with None, nothing is spared.
    std::vector<fs::path> leaving;
    for (const fs::directory_entry& entry : fs::directory_iterator(path))
        if (!(AttributesOf(entry) & static_cast<uint32_t>(filter))) leaving.push_back(entry.path());
    for (const fs::path& entry : leaving) fs::remove_all(entry);
}

void FileHelper::ConfirmDirectory(const std::string& folder) {
    // A folder that exists already is no error. A real one is only logged, so callers notice it
    // when they write.
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) LogError("The folder {} can't be made: {}", folder, error.message());
}

int64_t FileHelper::GetFileSize(const std::string& path) {
    std::error_code error;
    const uintmax_t size = fs::file_size(path, error);
    // On an error, size holds the largest number there is, so it must not be used.
    return error ? 0 : static_cast<int64_t>(size);
}

int32_t FileHelper::GetAllFileSize(const std::string& folder) {
    // For a folder that can't be opened, the walk is empty and the sum 0.
    std::error_code error;
    int64_t kilobytes = 0;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder, error))
        if (entry.is_regular_file()) kilobytes += GetFileSize(entry.path()) / 1024;
    return static_cast<int32_t>(kilobytes);
}

// A file that can't be read gives the same sum as an empty one.
uint32_t FileHelper::GetFileCrc(const std::string& path) { return Crc32(ReadFile(path).value_or("")); }

std::string FileHelper::AbsoluteToRelativePath(const std::string& root_path, std::string absolute_path) {
    // Only the path is turned to "/", so root_path must be written with "/" already.
    std::ranges::replace(absolute_path, '\\', '/');
    const size_t at = absolute_path.rfind(root_path);
    if (at == absolute_path.npos) return absolute_path;
    const std::string rest = absolute_path.substr(at + root_path.size());
    return rest.starts_with('/') ? rest.substr(1) : rest;
}

std::string FileHelper::GetPathWithoutExtension(std::string_view path) {
    // Without a dot, npos as the length keeps the whole path.
    return std::string(path.substr(0, path.rfind('.')));
}

std::string FileHelper::CreateFileName(std::string_view path, int no, std::string_view suffix,
                                       int minDigits) {
    // The inner braces take the width from minDigits: with 3, 7 becomes "007" and 1234 stays
    // whole. A negative width would make format throw, hence the 0.
    return fmt::format("{}{:0{}}{}", path, no, std::max(minDigits, 0), suffix);
}

std::string FileHelper::GetWritableFolderPath(std::string_view folder) {
    std::string path = Platform::PERSISTENT_DATA_PATH() + '/' + std::string(folder);
    // The folder is made with each call, so callers can write into it right away. If that fails,
    // the path is returned all the same.
    ConfirmDirectory(path);
    return path;
}

std::string FileHelper::GetTemporaryFolderPath() { return GetWritableFolderPath("Temporary") + '/'; }

}  // namespace game
