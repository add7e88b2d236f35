#include "game/bridge/writable_files.h"

#include <filesystem>
#include <system_error>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "engine/storage/data_folder.h"

namespace game::PAVEN {

using namespace engine;
namespace fs = std::filesystem;

namespace {

std::string Resolved(std::string_view path) {
    const std::string& root = DataFolder::path().native();
    // A short root, like "/d", also stands in names that begin in it.
    if (path.starts_with('/') && path.find(root) != path.npos) return std::string(path);
    return root + '/' + std::string(path);
}

// Whoever joins a folder's path and a name often has a "/" too many.
std::string WithoutDoubleSlashes(std::string_view path) { return ReplaceAll(std::string(path), "//", "/"); }

}  // namespace

std::string WritableFiles::GetWritableFolderPath(std::string_view folder) {
    std::string path = DataFolder::path().native() + '/' + std::string(folder);
    if (folder.empty()) return path;
    CreatePath(path);
    if (!path.ends_with('/')) path += '/';
    return path;
}

bool WritableFiles::IsPathExist(std::string_view path) {
    std::error_code error;
    return fs::exists(Resolved(WithoutDoubleSlashes(path)), error);
}

bool WritableFiles::CreatePath(std::string_view path) {
    const std::string folder = Resolved(WithoutDoubleSlashes(path));
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) LogError("The folder {} can't be made: {}", folder, error.message());
    return fs::is_directory(folder, error);
}

bool WritableFiles::WriteFile(std::string_view path, std::string_view bytes) {
    const fs::path file = Resolved(path);
    return CreatePath(file.parent_path().native()) && engine::WriteFile(file, bytes);
}

bool WritableFiles::WriteFileString(std::string_view path, std::string_view content) {
    return WriteFile(path, content);
}

std::optional<std::string> WritableFiles::ReadFile(std::string_view path) {
    const std::string file = Resolved(path);
    std::error_code error;
    if (fs::exists(file, error) && !fs::is_directory(file, error)) return ReadKeptFile(file);
    LogError("FILE NOT EXIST:{}", file);
    return {};
}

std::optional<std::string> WritableFiles::ReadFileString(std::string_view path) {
    std::optional<std::string> text = ReadFile(path);
    if (text && text->starts_with(byteOrderMark)) text->erase(0, byteOrderMark.size());
    return text;
}

void WritableFiles::DeleteFile(std::string_view path) {
    const std::string file = Resolved(path);
    std::error_code error;
    if (!fs::exists(file, error) || fs::is_directory(file, error)) return;
    fs::remove(file, error);
    if (error) LogError("The file {} can't be deleted: {}", file, error.message());
}

}  // namespace game::PAVEN
