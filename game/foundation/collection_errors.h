// What the collections throw.
#pragma once

#include <stdexcept>
#include <string>

namespace game {

struct ArgumentError : std::invalid_argument {
    using std::invalid_argument::invalid_argument;
};

struct ArgumentNullError : ArgumentError {
    explicit ArgumentNullError(const std::string& name) : ArgumentError(name + " must not be null") {}
};

struct ArgumentOutOfRangeError : ArgumentError {
    explicit ArgumentOutOfRangeError(const std::string& name) : ArgumentError(name + " is out of range") {}
};

struct DuplicateKeyError : ArgumentError {
    DuplicateKeyError() : ArgumentError("The key is there already") {}
};

struct KeyNotFoundError : std::out_of_range {
    KeyNotFoundError() : out_of_range("There is no such key") {}
};

struct InvalidOperationError : std::logic_error {
    using std::logic_error::logic_error;
};

}  // namespace game
