// Work that goes on beside the frames, on a thread of its own.
#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stop_token>
#include <utility>

namespace engine {

// Starts it. When the program ends, or when what this gives back asks for it, the token tells the work to
// stop. It must do so soon, because the end of the program waits for it. It may throw nothing.
std::stop_source RunInBackground(std::function<void(std::stop_token)> work);

// What is worked out there, for a routine that waits for it:
//
//     auto photo = WorkOut<Picture>([path] { return Picture::Decode(ReadFile(path).value_or("")); });
//     co_await photo;
//     Show(photo.Take());
//
// It may be forgotten before it is done. The work should not take longer than the player waits for the end of
// the program.
template <class T>
class WorkOut {
 public:
    explicit WorkOut(std::function<T()> work) {
        RunInBackground([state = state_, work = std::move(work)](const std::stop_token&) {
            try {
                state->result = work();
            } catch (...) {
                state->error = std::current_exception();
            }
            state->done = true;
        });
    }

    bool done() const { return state_->done; }
    // Once, when it is done. Throws what the work has thrown.
    T Take() {
        if (state_->error) std::rethrow_exception(state_->error);
        return std::move(*state_->result);
    }

 private:
    struct State {
        std::atomic<bool> done = false;
        std::optional<T> result;
        std::exception_ptr error;
    };
    std::shared_ptr<State> state_ = std::make_shared<State>();
};

}  // namespace engine
