// An answer that comes later, or the reason why it never will.
//
//     Promise<int> age([](auto resolve, auto reject) { AskForAge(resolve, reject); });
//     age.Then([](int years) { Log("{} years", years); }, [](const std::string& why) { LogError(why); });
//
// A routine can wait for it with co_await, and look at value() then.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/run_guarded.h"

namespace engine {

// Copies stand for the same answer.
template <class T>
class Promise {
 public:
    using Resolve = std::function<void(T value)>;
    using Reject = std::function<void(std::string why)>;

    // Runs the body at once. It settles the promise by calling one of the two, now or later; only the first
    // call counts. What it throws rejects.
    explicit Promise(const std::function<void(Resolve, Reject)>& body) {
        const auto resolve = [state = state_](T value) { Settle(state, std::move(value), {}); };
        const auto reject = [state = state_](std::string why) { Settle(state, {}, std::move(why)); };
        try {
            body(resolve, reject);
        } catch (const std::exception& error) {
            reject(error.what());
        }
    }

    // Calls one of the two when it is settled, or at once if it is.
    const Promise& Then(Resolve onResolved, Reject onRejected = {}) const {
        state_->listeners.push_back({std::move(onResolved), std::move(onRejected)});
        if (done()) Tell(state_);
        return *this;
    }

    // Resolves with all values, in the order of the promises, or rejects with the first rejection.
    static Promise<std::vector<T>> All(std::vector<Promise> promises) {
        return Promise<std::vector<T>>([&](auto resolve, auto reject) {
            if (promises.empty()) return resolve({});
            auto values = std::make_shared<std::vector<T>>(promises.size());
            auto missing = std::make_shared<size_t>(promises.size());
            for (size_t i = 0; i < promises.size(); i++) {
                const auto gather = [=](T value) {
                    (*values)[i] = std::move(value);
                    if (--*missing == 0) resolve(std::move(*values));
                };
                promises[i].Then(gather, reject);
            }
        });
    }

    bool done() const { return state_->value || state_->why; }
    // Nothing while it is open, and when it was rejected.
    const std::optional<T>& value() const { return state_->value; }

 private:
    struct State {
        std::optional<T> value;
        std::optional<std::string> why;
        std::vector<std::pair<Resolve, Reject>> listeners;
    };

    // Both keep the state: listeners may drop the promise.
    static void Settle(std::shared_ptr<State> state, std::optional<T> value, std::optional<std::string> why) {
        if (state->value || state->why) return;
        state->value = std::move(value);
        state->why = std::move(why);
        Tell(std::move(state));
    }

    static void Tell(std::shared_ptr<State> state) {
        for (const auto& [onResolved, onRejected] : std::exchange(state->listeners, {})) {
            RunGuarded(nullptr, "a promise's listener", [&] {
                if (state->value && onResolved) onResolved(*state->value);
                if (state->why && onRejected) onRejected(*state->why);
            });
        }
    }

    std::shared_ptr<State> state_ = std::make_shared<State>();
};

}  // namespace engine
