// The bridge on phones whose host has classes that can be called by name.
#pragma once

#include "game/bridge/pv_native.h"

namespace game::PAVEN {

class PVNative_Android final : public PVNative {
 public:
    engine::Event<bool> OnRequestCameraPermissionCallback;

    void CallAction_Void(int action, const std::string& param) override;
    void CallAction_Void_Callback(int action, int tag, const std::string& param, Callback callback) override;
    std::string CallAction_Retstr(int action, const std::string& param) override;
};

}  // namespace game::PAVEN
