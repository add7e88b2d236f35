#include "tests/bench/unseen_screen.h"

#include <GLES3/gl3.h>

#include "engine/base/object.h"
#include "engine/drawing/painter.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"

using namespace engine;

namespace bench {

UnseenScreen::UnseenScreen(int width, int height) {
    Screen::Open(ScreenKind::Offscreen, width, height, "bench");
    Scenes::CreateEmpty("bench");
}

UnseenScreen::~UnseenScreen() {
    world::Reset();
    EmptyGraveyard();
    Screen::Close();
}

void UnseenScreen::Finish() {
    Painter::Finish();
    glFinish();
}

std::filesystem::path ProgramFolder() { return std::filesystem::canonical("/proc/self/exe").parent_path(); }

}  // namespace bench
