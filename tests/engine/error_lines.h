// What is logged as wrong while this stands.
#pragma once

#include <string>
#include <vector>

#include "engine/base/log.h"

class ErrorLines {
 public:
    ErrorLines() {
        // What other threads logged before is told with the next line.
        engine::Log("Errors are listened to");
        token_ = engine::OnLog().Add([this](engine::LogKind kind, std::string_view text) {
            if (kind == engine::LogKind::Error) lines.emplace_back(text);
        });
    }
    ErrorLines(const ErrorLines&) = delete;
    ErrorLines& operator=(const ErrorLines&) = delete;
    ~ErrorLines() { engine::OnLog().Remove(token_); }

    std::vector<std::string> lines;

 private:
    engine::ListenerToken token_;
};
