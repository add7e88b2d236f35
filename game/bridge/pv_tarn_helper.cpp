/*
 * Reads texts and numbers, tests what lies under a point, walks nested records and lists folders.
 * Screen points are turned into world points, then the colliders there are collected and one is
 * chosen. The typed readers of records share one walk along the keys, which hands out pointers
 * into the caller's value. Missing things often come back empty or null, while numbers that are
 * required throw.
 */
#include "game/bridge/pv_tarn_helper.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <filesystem>
#include <stdexcept>

#include <fmt/chrono.h>
#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/colliders.h"
#include "engine/network/web_request.h"
#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"
#include "game/bridge/pv_native.h"

namespace game {

namespace fs = std::filesystem;

// --- Texts

namespace {

// This is local time, so the stamps built from it follow the device's time zone.
std::tm Now() { return fmt::localtime(std::chrono::system_clock::to_time_t(Clock::Date())); }

// The number that stands there; 0 when there is none.
float NumberIn(std::string_view text, size_t from, size_t to) {
    // Catches an empty slot, as before the comma in "(,5)", and keeps substr from throwing.
    if (from >= to || to > text.size()) return 0;
    return ReadNumber<float>(text.substr(from, to - from)).value_or(0);
}

// The next comma; throws when there is none.
size_t CommaIn(std::string_view text, size_t from = 0) {
    const size_t comma = text.find(',', from);
    if (comma == text.npos) throw std::invalid_argument(fmt::format("\"{}\" is no vector", text));
    return comma;
}

}  // namespace

std::string PVTarnHelper::ReadFileAllText(const std::string& fullPath, Encoding encoding) {
    if (IsAddress(fullPath)) {
        const WebRequest request({.url = fullPath});
        // A time-out or an error gives an empty text, without the log line that a missing file
        // gets.
        return request.Wait(10) && request.error().empty() ? Decode(request.body(), encoding) : "";
    }
    // A file that exists but can't be read also gives an empty text.
    if (fs::exists(fullPath)) return Decode(ReadFile(fullPath).value_or(""), encoding);
    LogError("File not exist at: {}", fullPath);
    return "";
}

std::string PVTarnHelper::GetSystemYMDHMS() { return fmt::format("{:%Y%m%d%H%M%S}", Now()); }

std::string PVTarnHelper::GetSystemYMD() { return fmt::format("{:%Y%m%d}", Now()); }

Vec2 PVTarnHelper::ParsePositionString(std::string_view str) {
    const size_t comma = str.find(',');
    if (comma == str.npos || comma == 0) return {0, 0};
    // In "(320,50)" the comma is at 4, so places 1 to 3 give 320 and places 5 to 6 give 50. The
    // brackets are skipped by position and not checked.
    return {NumberIn(str, 1, comma), NumberIn(str, comma + 1, str.size() - 1)};
}

Vec2 PVTarnHelper::ParseVector2String(std::string_view str) {
    const size_t comma = CommaIn(str);
    // Starts two places after the comma to pass the blank: in "(1, 2)" the comma is at 2 and the
    // number at 4. The blank is therefore part of the form, unlike in ParsePositionString.
    return {NumberIn(str, 1, comma), NumberIn(str, comma + 2, str.size() - 1)};
}

Vec3 PVTarnHelper::ParseVector3String(std::string_view str) {
    const size_t first = CommaIn(str), second = CommaIn(str, first + 1);
    return {NumberIn(str, 1, first), NumberIn(str, first + 2, second),
            NumberIn(str, second + 2, str.size() - 1)};
}

// The copy ends at the first zero byte within the text. The caller owns it.
char* PVTarnHelper::CreateAnsi(const std::string& str) { return strdup(str.c_str()); }

// strdup takes its memory from malloc, so it must go back through free and not delete. Null is
// allowed.
void PVTarnHelper::ReleaseAnsi(char* ptr) { std::free(ptr); }

// --- Chance and taps

int PVTarnHelper::RandomInt(int count) { return Random::Int(0, count); }

// Taps here and those that the bridge asks about don't count for each other.
bool PVTarnHelper::CanClick(const std::string& key, float t) {
    // Without the prefix, the "_default_" key of both classes would be one and the same.
    return PVNative::CanClick("PVTarnHelper/" + key, t);
}

// --- The screen

namespace {

using RaycastHit = PVTarnHelper::RaycastHit;

// Those on the layers, in the order in which they were made.
std::vector<RaycastHit> HitsAt(Vec2 point, const Camera& camera, uint32_t layerMask) {
    std::vector<RaycastHit> hits;
    for (Collider* collider : Colliders::At(point)) {
        // Depth is the difference in z alone: a camera at -10 and a collider at 0 give a distance
        // of 10.
        const float z = collider->object().worldPosition().z;
        // The shift binds tighter than the &, so bit n of the mask stands for layer n: a mask of 5
        // takes layers 0 and 2.
        if (layerMask >> collider->object().layer() & 1)
            hits.push_back({collider, Vec3(point, z), z - camera.object().worldPosition().z});
    }
    return hits;
}

std::optional<RaycastHit> Nearest(const std::vector<RaycastHit>& hits) {
    // Among equal distances the first in the list wins, which is the one made first. An empty list
    // gives end, which must not be read.
    const auto nearest = std::ranges::min_element(hits, {}, &RaycastHit::distance);
    return nearest == hits.end() ? std::nullopt : std::optional(*nearest);
}

}  // namespace

std::optional<RaycastHit> PVTarnHelper::ScreenPointRaycastClosestPoint(Vec2 screenPt, uint32_t layerMask,
                                                                       float distance, const Camera* camera) {
    if (!camera) return {};
    const auto hit = Nearest(HitsAt(camera->ToWorld(screenPt), *camera, layerMask));
    // Testing the nearest is enough: if it is too far away, so are the others. A hit exactly at
    // the limit counts.
    return hit && hit->distance <= distance ? hit : std::nullopt;
}

std::optional<RaycastHit> PVTarnHelper::IsScreenPointHitGameObject(Vec2 screenPt, const SceneObject& go,
                                                                   bool rayCastAll, const Camera* camera) {
    if (!camera) return {};
    return IsWorldPointHitGameObject(camera->ToWorld(screenPt), go, rayCastAll, camera);
}

std::optional<RaycastHit> PVTarnHelper::IsWorldPointHitGameObject(Vec2 worldPoint, const SceneObject& go,
                                                                  bool rayCastAll, const Camera* camera) {
    if (!camera) return {};
    std::vector<RaycastHit> hits =
        HitsAt(worldPoint, *camera, ~(1u << static_cast<int>(Layer::IgnoreRaycast)));
    const auto isOther = [&](const RaycastHit& hit) { return &hit.collider->object() != &go; };
    // Must happen before the choice below, so that colliders of other objects in front can't hide
    // this one.
    if (rayCastAll) std::erase_if(hits, isOther);
    // With rayCastAll, the object's collider that was made first is returned, not its nearest.
    // Otherwise the nearest of all is taken, and the next line drops it if it belongs to another
    // object.
    const auto hit = rayCastAll && !hits.empty() ? std::optional(hits.front()) : Nearest(hits);
    return hit && !isOther(*hit) ? hit : std::nullopt;
}

void PVTarnHelper::DebugDrawBounds(const Rect& bounds, Color color) {
    // Made at the first call and shared by all boxes after that.
    static const Ref<Sprite> dot = Sprite::Create(Texture::Create(Picture(1, 1, {255, 255, 255, 255})));
    constexpr float thickness = 0.02f;
    SceneObject* box = SceneObject::Create("DebugBounds");
    if (!box) return;
    const Vec2 size = bounds.size(), middle = bounds.center();
    const auto draw = [&](Vec2 place, Vec2 length) {
        SceneObject* edge = SceneObject::Create("Edge", box);
        edge->localPosition(place);
        // The dot is one pixel wide, so at 100 pixels per unit an edge 3 units long needs a scale
        // of 300. The side of length 0 is raised to the thickness, or the edge would be invisible.
        edge->localScale(glm::max(length, Vec2(thickness)) * dot->pixelsPerUnit);
        auto* line = edge->Add<SpriteRenderer>();
        line->sprite = dot;
        line->color = color;
        line->order(std::numeric_limits<int16_t>::max());
    };
    // For a box from (0, 0) to (4, 2), the level edges lie at (2, 0) and (2, 2) with length 4, the
    // upright ones at (0, 1) and (4, 1) with length 2.
    for (const float y : {bounds.min.y, bounds.max.y}) draw({middle.x, y}, {size.x, 0});
    for (const float x : {bounds.min.x, bounds.max.x}) draw({x, middle.y}, {0, size.y});
    Destroy(box, Clock::Delta());
}

// --- Records within records

const Value* PVTarnHelper::ReadDictObjectByKeys(const Value& o, const std::vector<std::string>& keys) {
    // The result points into `o`, so it is good only as long as that value lives unchanged.
    // Without keys it is `o` itself.
    const Value* at = &o;
    for (const std::string& key : keys) {
        // In {"a": 1}, the keys a, b throw here because 1 is no record, while b, c give null at
        // the first step.
        if (!at->isRecord()) throw std::invalid_argument("there is no record to look for " + key + " in");
        const auto& members = at->asRecord();
        const auto member = std::ranges::find(members, key, &Value::Record::value_type::first);
        if (member == members.end()) return nullptr;
        at = &member->second;
    }
    return at;
}

std::string PVTarnHelper::ReadDictStringByKeys(const Value& o, const std::vector<std::string>& keys) {
    const Value* found = ReadDictObjectByKeys(o, keys);
    if (!found) return "";
    // A text comes back without quotes, anything else as JSON, so the number 5 becomes "5".
    return found->isText() ? found->asText() : WriteJson(*found);
}

static const Value& NumberByKeys(const Value& o, const std::vector<std::string>& keys) {
    const Value* found = PVTarnHelper::ReadDictObjectByKeys(o, keys);
    // A value of another kind counts as missing: the text "5" throws as well.
    if (found && found->isNumber()) return *found;
    throw std::invalid_argument("there is no number " + (keys.empty() ? "" : keys.back()));
}

float PVTarnHelper::ReadDictFloatByKeys(const Value& o, const std::vector<std::string>& keys) {
    return static_cast<float>(NumberByKeys(o, keys).asNumber());
}

int PVTarnHelper::ReadDictIntByKeys(const Value& o, const std::vector<std::string>& keys) {
    // The cast cuts a fraction off, so 2.9 becomes 2. The number must fit into an int.
    return static_cast<int>(NumberByKeys(o, keys).asNumber());
}

// --- Folders

namespace {

constexpr std::string_view meta = ".meta";

bool IsWanted(const std::string& file, bool needMeta) {
    if (!file.ends_with(meta)) return true;
    // "levels.meta" is dropped when a folder "levels" stands beside it; "a.png.meta" stays, even
    // if "a.png" is gone.
    return needMeta && !fs::is_directory(file.substr(0, file.size() - meta.size()));
}

}  // namespace

bool PVTarnHelper::IsDirTestPassed(const std::string& dir, const std::vector<std::string>& excludeDir) {
    // Compares endings of the path, not whole names: "Old" also shuts out "VeryOld", and "/Old"
    // does not. An empty ending shuts out every folder.
    return std::ranges::none_of(excludeDir, [&](const std::string& ending) { return dir.ends_with(ending); });
}

void PVTarnHelper::RecursionDirToFilePaths(const std::string& rootDir, bool needMeta,
                                           const std::vector<std::string>& excludeDir,
                                           std::vector<std::string>& filePaths) {
    // The starting folder is tested too, so an excluded or missing one adds nothing.
    if (!fs::is_directory(rootDir) || !IsDirTestPassed(rootDir, excludeDir)) return;
    std::vector<std::string> below;
    // The order of the entries is not specified, so callers who need one must sort. A folder that
    // can't be opened throws.
    for (const fs::directory_entry& entry : fs::directory_iterator(rootDir)) {
        const std::string& path = entry.path().native();
        if (!entry.is_directory()) {
            if (IsWanted(path, needMeta)) filePaths.push_back(path);
        } else if (!entry.is_symlink()) {  // a link may lead back here
            below.push_back(path);
        }
    }
    // Going down only after the loop puts a folder's own files before those below it, and closes
    // its listing first.
    for (const std::string& path : below) RecursionDirToFilePaths(path, needMeta, excludeDir, filePaths);
}

std::vector<std::string> PVTarnHelper::QueryAllFilePaths(const std::string& rootDir, bool needMeta,
                                                         const std::vector<std::string>& excludeDir) {
    std::vector<std::string> files;
    RecursionDirToFilePaths(rootDir, needMeta, excludeDir, files);
    return files;
}

}  // namespace game
