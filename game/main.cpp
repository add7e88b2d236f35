#include "engine/app/app.h"
#include "engine/scene/scenes.h"

int main(int count, char** words) {
    const std::optional<engine::Options> options = engine::ReadOptions(count, words);
    if (!options) return 2;
    if (!engine::App::Open("Kite Tale", *options)) return 1;
    engine::Scenes::Load("P000Welcome");
    return engine::App::Run();
}
