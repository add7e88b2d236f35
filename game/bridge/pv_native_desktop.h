// The bridge on a desktop.
#pragma once

#include "game/bridge/host.h"
#include "game/bridge/pv_native.h"

namespace game::PAVEN {

// Sends each request to the current host by its action number, without naming a class or a
// function. The ways differ in whether a tag goes along and whether the host's text comes back.
class PVNative_Desktop final : public PVNative {
 public:
    void CallAction_Void(int action, const std::string& param) override {
        Host::Current().Call({.action = action, .param = param});
    }
    void CallAction_Void_Callback(int action, int tag, const std::string& param, Callback callback) override {
        // Comes first, so that an answer during the call finds its callback.
        Remember(action, std::move(callback));
        Host::Current().Call({.action = action, .tag = tag, .param = param});
    }
    std::string CallAction_Retstr(int action, const std::string& param) override {
        return Host::Current().Call({.action = action, .param = param});
    }
};

}  // namespace game::PAVEN
