#include "game/sandbox/records/flat_buffer_helper.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <system_error>

#include "engine/base/checksum.h"
#include "engine/base/fail.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/storage/data_folder.h"
#include "game/foundation/page_number.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/root_data.h"

namespace game::Sandbox {

namespace fs = std::filesystem;

namespace {

fs::path FullPath(std::string_view path) { return DataFolder::path() / path; }

fs::path OneBefore(fs::path file) { return file += ".previous"; }

// What can't even be looked at, like a link to itself, counts as missing.
bool IsThere(const fs::path& file) {
    std::error_code error;
    return fs::exists(file, error);
}

// Stands behind a file's bytes, where readers don't look. Older files have none.
std::string SumOf(std::string_view bytes) { return fmt::format("crc {:08x}", Crc32(bytes)); }

// Most bytes can change unnoticed: a letter less, and somebody is no person any more.
void CheckSum(std::string_view bytes) {
    const size_t end = bytes.size() - std::min(bytes.size(), SumOf("").size());
    const std::string_view sum = bytes.substr(end);
    if (sum.starts_with("crc ") && sum != SumOf(bytes.substr(0, end))) Fail("it has changed by itself");
}

// A file that took another's place can still be read, and so can one in which a letter has changed. But it
// would be believed that all else is gone.
void CheckWhoseItIs(const RootDataT& root, const fs::path& file) {
    const std::string name = file.stem().string();
    for (const SandboxObjectDataListT& list : root.SandboxObjectDataList)
        for (const SandboxObjectDataPtr& record : list.SandboxObjects) {
            const std::string id = record->ObjectId;
            if (Extensions::UpdateObjectId(*record) != id) Fail("{} calls itself {}", record->ObjectId, id);
            if (!name.ends_with("_" + record->BirthPlace)) Fail("{} belongs to another file", id);
            if (!FlatBufferHelper::IsPlace(record->CurrentPlace))
                Fail("{} is in no place: \"{}\"", id, record->CurrentPlace);
        }
}

// What a file holds, or else the one before it; nothing when there is neither.
std::optional<RootDataT> ReadRoot(const fs::path& file) {
    for (const fs::path& each : {file, OneBefore(file)}) {
        if (!IsThere(each)) continue;
        try {
            const std::optional<std::string> bytes = ReadKeptFile(each);
            if (!bytes) Fail("it can't be read");
            CheckSum(*bytes);
            RootDataT root = RootDataT::DeserializeFromBinary(*bytes);
            CheckWhoseItIs(root, file);
            return root;
        } catch (const std::exception& reason) {
            LogError("{}: {}", each.string(), reason.what());
        }
        if (IsThere(each) && !SetAside(each)) Fail("{} is in the way", each.string());
    }
    return {};
}

void Replace(const fs::path& file, std::string_view bytes) {
    fs::create_directories(file.parent_path());
    // When the program ends between these two steps, the file is missing, and the one before it is read.
    if (IsThere(file)) fs::rename(file, OneBefore(file));
    if (!WriteFile(file, std::string(bytes) + SumOf(bytes))) Fail("{} is not saved", file.string());
}

RootDataT LoadRoot(std::string_view path) {
    const fs::path file = FullPath(path);
    Log("Load: {}", file.string());
    std::optional<RootDataT> root = ReadRoot(file);
    if (!root) Fail("there is no file {}", file.string());
    return *std::move(root);
}

std::unique_ptr<RecordTable> TableOf(std::string_view key, const RootDataT& root) {
    const auto list = std::ranges::find(root.SandboxObjectDataList, key, &SandboxObjectDataListT::Key);
    if (list == root.SandboxObjectDataList.end()) return nullptr;
    auto table = std::make_unique<RecordTable>();
    for (const SandboxObjectDataPtr& record : list->SandboxObjects) {
        const std::string& id = Extensions::UpdateObjectId(*record);
        if (table->ContainsKey(id)) {
            LogError("There are two things {}; the second one is left out", id);
        } else {
            table->Add(id, record);
        }
    }
    return table;
}

}  // namespace

bool FlatBufferHelper::IsPlace(std::string_view sceneID) {
    return std::ranges::any_of(NamesOf(PageNumber::None), [&](const EnumName& each) {
        return each.name == sceneID && each.value != static_cast<int64_t>(PageNumber::None);
    });
}

std::string FlatBufferHelper::GetFilePath(std::string_view folder, std::string_view prefix,
                                          std::string_view sceneId, std::string_view /*contentKey*/) {
    return fmt::format("{}{}{}.bytes", folder, prefix, sceneId);
}

bool FlatBufferHelper::Exists(std::string_view path) {
    const fs::path file = FullPath(path);
    return IsThere(file) || IsThere(OneBefore(file));
}

std::unique_ptr<RecordTable> FlatBufferHelper::Read(std::string_view key, std::string_view bytes) {
    return TableOf(key, RootDataT::DeserializeFromBinary(bytes));
}

template <>
std::unique_ptr<RecordTable> FlatBufferHelper::Load(std::string_view key, std::string_view path) {
    return TableOf(key, LoadRoot(path));
}

template <>
std::unique_ptr<std::vector<std::string>> FlatBufferHelper::Load(std::string_view /*key*/,
                                                                 std::string_view path) {
    return std::make_unique<std::vector<std::string>>(LoadRoot(path).ForeignObjectList);
}

void FlatBufferHelper::DeleteKey(std::string_view key, std::string_view path) {
    const fs::path file = FullPath(path);
    std::optional<RootDataT> root = ReadRoot(file);
    auto& lists = root ? root->SandboxObjectDataList : root.emplace().SandboxObjectDataList;
    if (key == foreignObjectListKey) {
        root->ForeignObjectList.clear();
    } else if (const auto list = std::ranges::find(lists, key, &SandboxObjectDataListT::Key);
               list != lists.end()) {
        lists.erase(list);
    }
    Replace(file, root->SerializeToBinary());
}

FlatBufferHelper::Part FlatBufferHelper::Pack(std::string_view key, const RecordTable& content,
                                              std::string_view path) {
    SandboxObjectDataListT list{.Key = std::string(key)};
    for (const auto& [id, record] : content) list.SandboxObjects.push_back(record);
    return {std::string(key), std::string(path),
            RootDataT{.SandboxObjectDataList = {std::move(list)}}.SerializeToBinary()};
}

FlatBufferHelper::Part FlatBufferHelper::Pack(std::string_view key, const std::vector<std::string>& content,
                                              std::string_view path) {
    return {std::string(key), std::string(path), RootDataT{.ForeignObjectList = content}.SerializeToBinary()};
}

void FlatBufferHelper::Write(const Part& part) {
    const fs::path file = FullPath(part.path);
    if (part.key.empty()) return Replace(file, part.bytes);

    std::optional<RootDataT> old = ReadRoot(file);
    const bool isForeignList = part.key == foreignObjectListKey;
    if (!old || (isForeignList ? old->SandboxObjectDataList.empty() : old->ForeignObjectList.empty()))
        return Replace(file, part.bytes);
    RootDataT both = RootDataT::DeserializeFromBinary(part.bytes);
    if (isForeignList) {
        both.SandboxObjectDataList = std::move(old->SandboxObjectDataList);
    } else {
        both.ForeignObjectList = std::move(old->ForeignObjectList);
    }
    Replace(file, both.SerializeToBinary());
}

}  // namespace game::Sandbox
