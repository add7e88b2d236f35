// Small helpers that the whole game shares: for lists, paths, folders and buttons.
#pragma once

#include <cstddef>
#include <ctime>
#include <functional>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/scene/scene_object.h"

namespace engine {
class Camera;
class PointerEvent;
class UiRect;
}  // namespace engine

namespace game::PAVEN::Extensions {

using namespace engine;

// --- Buttons

// Makes the object give way under the finger and come back. Only then, about 0.2 seconds after the release,
// is the click told, and not while another such button still moves: two at once count as one.
void OnUpClick(SceneObject& go, std::function<void(SceneObject&, PointerEvent&)> onClick,
               bool doScale = true);

// Are all corners on the screen, or at least one?
bool IsFullyVisibleFrom(const UiRect& rect, const Camera& camera);
bool IsVisibleFrom(const UiRect& rect, const Camera& camera);

// --- Objects

template <class T>
T* GetOrAddComponent(const Component& component) {
    return component.object().GetOrAdd<T>();
}

// "Home/Bed", from the root, and the way back: from a root of the active scene to the first child of each
// name. Null when there is none.
std::string GetHierarchyPath(const SceneObject& object);
SceneObject* FindByHierarchyPath(std::string_view path);

// --- Lists

// Also true for a pointer to a list when it is null.
template <class List>
bool IsEmpty(const List& list) {
    if constexpr (requires { *list; }) {
        return !list || std::empty(*list);
    } else {
        return std::empty(list);
    }
}
template <class List>
bool IsNotEmpty(const List& list) {
    return !IsEmpty(list);
}

// The first element of each key.
template <class T, class KeyOf>
std::vector<T> DistinctBy(const std::vector<T>& list, const KeyOf& keyOf) {
    std::unordered_set<std::decay_t<std::invoke_result_t<KeyOf, const T&>>> keys;
    std::vector<T> distinct;
    for (const T& element : list)
        if (keys.insert(std::invoke(keyOf, element)).second) distinct.push_back(element);
    return distinct;
}

template <class T>
std::vector<T> SubArray(const std::vector<T>& list, size_t offset, size_t length) {
    if (offset > list.size() || length > list.size() - offset) throw std::out_of_range("the list is shorter");
    return {list.begin() + offset, list.begin() + offset + length};
}

// --- Texts and numbers

// With "/" for each backslash, and then for each "//".
std::string FormatPath(std::string_view path);
// The numbers between the delimiters. Throws when there is anything else.
std::vector<float> ToFloatArray(std::string_view text, char delimiter);
std::vector<int> ToIntArray(std::string_view text, char delimiter);
// "20240105093007"
std::string GetPavenDateString(const std::tm& date);

inline constexpr int mPowerOfTwo[] = {2, 4, 8, 16, 32, 64, 128, 256, 512, 1024, 2048, 4096, 8192};
inline constexpr int mPowerLength = std::size(mPowerOfTwo);
// True for all multiples of four.
constexpr bool IsPowerOfFour(int number) { return number > 0 && number % 4 == 0; }

// What both cover; with a negative size when that is nothing.
Rect IntersectionWith(const Rect& rect, const Rect& other);

// --- Folders; what goes wrong is thrown

// With all that is in it.
void DeleteDirectory(const std::string& path);
// Moves all files to the same places below the target, in place of those that are there, and deletes the
// source. Neither may lie in the other.
void MoveDirectory(std::string_view source, std::string_view target);

}  // namespace game::PAVEN::Extensions
