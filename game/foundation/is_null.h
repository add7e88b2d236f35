// Containers of any type have to know whether a value stands for nothing.
#pragma once

namespace game {

// True for null pointers and references, and for empty optional values. Numbers and texts are never null.
template <class T>
bool IsNull(const T& value) {
    if constexpr (requires { value.has_value(); }) {
        return !value.has_value();
    } else if constexpr (requires { value == nullptr, static_cast<bool>(value); }) {
        return value == nullptr;
    } else {
        return false;
    }
}

}  // namespace game
