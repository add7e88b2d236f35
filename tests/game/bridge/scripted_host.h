// A host that answers as a test tells it, and remembers what it was asked.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/bridge/host.h"

// In use for as long as it stands.
class ScriptedHost {
 public:
    ScriptedHost() { Host::Current(std::make_unique<Ear>(*this)); }
    ScriptedHost(const ScriptedHost&) = delete;
    ScriptedHost& operator=(const ScriptedHost&) = delete;
    ~ScriptedHost() { Host::Current(nullptr); }

    // By the number of the request; all others are answered with nothing.
    std::map<int, std::string> answers;
    std::vector<game::PAVEN::HostCall> calls;

    // What it was asked since the last time: "action param".
    std::vector<std::string> TakeRequests() {
        std::vector<std::string> requests;
        for (const auto& call : calls) requests.push_back(std::to_string(call.action) + " " + call.param);
        calls.clear();
        return requests;
    }

 private:
    using Host = game::PAVEN::Host;

    struct Ear final : Host {
        ScriptedHost& host;

        explicit Ear(ScriptedHost& itsHost) : host(itsHost) {}
        std::string Call(const game::PAVEN::HostCall& call) override {
            host.calls.push_back(call);
            const auto answer = host.answers.find(call.action);
            return answer == host.answers.end() ? "" : answer->second;
        }
    };
};
