/*
 * Keeps the host in use and queues its answers, which go to the bridge together at the start of a
 * frame.
 */
#include "game/bridge/host.h"

#include <utility>
#include <vector>

#include <fmt/core.h>

#include "engine/app/frame.h"
#include "game/bridge/desktop_host.h"
#include "game/bridge/pv_native.h"

namespace game::PAVEN {

namespace {

std::unique_ptr<Host> current;
std::vector<std::string> answers;

void HandOut() {
    // The list is emptied before the first callback, so an answer given during one waits for the
    // next frame and can't disturb this loop.
    for (const std::string& answer : std::exchange(answers, {})) PVNative::Instance().Native_Callback(answer);
}

}  // namespace

Host& Host::Current() {
    if (!current) current = std::make_unique<DesktopHost>();
    return *current;
}

void Host::Current(std::unique_ptr<Host> host) { current = std::move(host); }

void Host::Answer(int tag, std::string_view value, int action) {
    static const engine::ListenerToken handsOut = engine::OnFrameBegin().Add(HandOut);
    (void)handsOut;
    answers.push_back(fmt::format("{}#$#{}#$#{}", tag, value, action));
}

}  // namespace game::PAVEN
