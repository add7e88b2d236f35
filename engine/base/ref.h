// How anything is remembered for longer than a call.
#pragma once

#include <cstddef>
#include <functional>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/object.h"

namespace engine {

// Throws the error for using what is not there.
[[noreturn]] void ThrowDeadRef(std::string_view type);

// Points to an object, component, asset or interface, and reads as null once that is destroyed. Using a dead
// one throws; it never touches freed memory. It keeps an asset loaded, but no scene object alive.
template <class T>
class Ref {
 public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U* target) : Ref(static_cast<T*>(target), target ? LifeOf(target) : nullptr) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U& target) : Ref(&target) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get()), other ? other.life_ : nullptr) {}
    Ref(const Ref& other) : Ref(other.target_, other.life_) {}
    Ref(Ref&& other) noexcept
        : target_(std::exchange(other.target_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    ~Ref() { Drop(); }
    Ref& operator=(Ref other) noexcept {
        std::swap(target_, other.target_);
        std::swap(life_, other.life_);
        return *this;
    }

    // The target for use within this call, or null.
    T* get() const { return life_ && life_->object ? target_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* target = get()) return *target;
        ThrowDeadRef(TypeText());
    }
    explicit operator bool() const { return get() != nullptr; }

 private:
    template <class>
    friend class Ref;
    friend struct std::hash<Ref>;

    Ref(T* target, Life* life) : target_(target), life_(life) {
        if (life_) life_->refs++;
    }

    void Drop() {
        if (life_ && --life_->refs == 0 && life_->freed) delete life_;
    }

    template <class U>
    static Life* LifeOf(U* target) {
        if constexpr (std::is_base_of_v<Object, U>) {
            return &target->life();
        } else {
            return &dynamic_cast<const Object&>(*target).life();  // an interface that a component fills in
        }
    }

    // Only for the error's text: the compiler's spelling is never saved.
    static constexpr std::string_view TypeText() {
        std::string_view text = __PRETTY_FUNCTION__;
        size_t from = text.rfind("T = ") + 4;
        return text.substr(from, text.rfind(']') - from);
    }

    T* target_ = nullptr;
    Life* life_ = nullptr;
};

template <class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b) {
    return a.get() == b.get();
}
template <class T, class U>
bool operator==(const Ref<T>& a, U* b) {
    return a.get() == b;
}
template <class T>
bool operator==(const Ref<T>& a, std::nullptr_t) {
    return a.get() == nullptr;
}

}  // namespace engine

// A Ref stays where it is in an unordered container, also when its target dies.
template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return std::hash<const void*>()(ref.life_); }
};
