// Draws all pets at once into a picture, to look at what is new:
//
//     build/play/pets-sheet young young.png     the young ones in all they do, with hat, glasses and collar
//     build/play/pets-sheet grown grown.png     the same for the grown ones
//     build/play/pets-sheet worn worn.png       all that pets wear, on large and small ones and on the dummy
#include <cstdio>
#include <string>
#include <vector>

#include <fmt/core.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "engine/ui/ui_rect.h"
#include "game/props/pets/pet_base.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_pet_wear.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game::Sandbox;

namespace {

constexpr float width = 4, height = 4.4f;

void Wait(double seconds) {
    for (int frame = 0; frame < seconds * 60; frame++) RunFrame();
}

SandboxObject& Make(const std::string& name) {
    return *Resources::Load<Template>("Contents/P006PetRoom/Prefabs/" + name)
                ->Make(&SandboxWorld::instance()->object())
                ->Get<SandboxObject>();
}

SandboxObject& MakePet(const std::string& key, IPet::Grade grade, int column, int row) {
    SandboxObject& pet = Make(fmt::format("Pet/{0}/{0}", key));
    pet.localPosition({static_cast<float>(column) * width, static_cast<float>(-row) * height});
    RunFrame();
    auto& base = pet.Need<PetBase>();
    base.petGrade(grade);
    base.UpdateSkeleton();
    return pet;
}

void Wear(SandboxObject& pet, const std::string& thing) {
    SandboxObject& worn = Make("PetWear/" + thing);
    for (SandboxSlot* slot : pet.slots())
        if (auto* wear = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPetWear>(*slot, worn))
            return wear->DeserializeStart();
}

void DrawAll(IPet::Grade grade) {
    constexpr const char* states[] = {"aniIdle",  "aniDrag",    "aniIn",      "aniEat",      "aniShit",
                                      "aniSleep", "aniShow001", "aniShow002", "aniDance001", "aniDance002"};
    int row = 0;
    for (const char* state : states) {
        int column = 0;
        for (const auto& pet : game::PetInfoTemplateByte::Instance()->Lis()) {
            SandboxObject& drawn = MakePet(pet->key, grade, column, row);
            const int number = (column++ + row) % 10 + 1;
            for (const char* thing : {"Collar", "PetGlasses", "PetHat"})
                Wear(drawn, fmt::format("{}{}", thing, number));
            drawn.Need<PetBase>().PetAnimator()->Play(state);
        }
        row++;
    }
}

void DrawWorn() {
    for (int number = 1; number <= 10; number++) {
        int column = 0;
        for (const char* thing : {"Collar", "PetGlasses", "PetHat"}) {
            const std::string name = fmt::format("{}{}", thing, number);
            Wear(MakePet("Cat004", IPet::Child, column++, number - 1), name);
            Wear(MakePet("Dog001", IPet::Adult, column++, number - 1), name);
            Wear(MakePet("Unicorn", IPet::Adult, column++, number - 1), name);
            Wear(MakePet("Elephant", IPet::Adult, column++, number - 1), name);
            SandboxObject& dummy = Make("PetModel");
            dummy.localPosition(
                {static_cast<float>(column++) * width, static_cast<float>(1 - number) * height});
            Wear(dummy, name);
        }
    }
}

}  // namespace

int main(int count, char** words) {
    const std::string kind = count == 3 ? words[1] : "";
    if (kind != "young" && kind != "grown" && kind != "worn") {
        fmt::print(stderr, "usage: pets-sheet young|grown|worn PICTURE.png\n");
        return 2;
    }
    constexpr float pixels = 50;
    const Vec2 size(width * (kind == "worn" ? 15 : 19), height * 10);
    const bench::UnseenScreen screen(static_cast<int>(size.x * pixels), static_cast<int>(size.y * pixels));
    Resources::Open(bench::ProgramFolder() / "package");
    Clock::Step(1 / 60.0);

    SceneObject& eye = *SceneObject::Create("Camera");
    eye.tag = "MainCamera";
    eye.localPosition(Vec2((size.x - width) / 2, height - 0.3f - size.y / 2));
    eye.Add<Camera>()->size = size.y / 2;
    eye.Get<Camera>()->background = {1, 0.91f, 0.86f, 1};

    SceneObject& world = *SceneObject::Create("SandboxWorld");
    UiRect::Of(world).size(size);
    world.Add<SandboxWorld>();

    kind == "worn" ? DrawWorn() : DrawAll(kind == "young" ? IPet::Child : IPet::Adult);
    Wait(0.5);
    return WriteFile(words[2], Screen::Read().EncodePng()) ? 0 : 1;
}
