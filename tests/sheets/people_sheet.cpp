// Draws many people at once into a picture, to look at what is new:
//
//     build/play/people-sheet people people.png     everybody, in what they do
//     build/play/people-sheet faces faces.png       everybody, with every face
//     build/play/people-sheet suits suits.png       every suit and all shoes, on large and small
//     build/play/people-sheet worn worn.png         all that is worn on head, face and back
//     build/play/people-sheet hair hair.png         every hair style
//     build/play/people-sheet dyes dyes.png         every dye, on all sorts of hair
//     build/play/people-sheet hats hats.png         everybody, in every hat
//     build/play/people-sheet makeup makeup.png     everybody, with every lipstick and dye
#include <cstdio>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include <fmt/core.h>

#include "engine/animation/animator.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "engine/ui/ui_rect.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/wear/sandbox_behaviour_wear.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game::Characters;
using namespace game::Sandbox;

namespace {

using Generator = Ref<DeployersGenerator>;
using Change = std::function<void(DeployersGenerator&)>;

// People stand side by side, row under row.
class Sheet {
 public:
    explicit Sheet(int columns) : columns_(columns) {}

    void Add(const std::string& name, Change change = {}) {
        const int place = static_cast<int>(people_.size());
        SceneObject& person = *Resources::Load<Template>("Contents/Common/Prefabs/Npc/" + name)->Make();
        person.localPosition(Vec2(place % columns_ * width, place / columns_ * -height));
        people_.emplace_back(person.GetBelow<DeployersGenerator>(), std::move(change));
    }

    // Waits until they have taken their places, and draws them.
    Picture Draw() {
        Wait(0.2);
        for (const auto& [person, change] : people_)
            if (change) change(*person);
        Wait(1);
        return Screen::Read();
    }

    static constexpr float width = 3, height = 5.6f;

 private:
    static void Wait(double seconds) {
        for (int frame = 0; frame < seconds * 60; frame++) RunFrame();
    }

    const int columns_;
    std::vector<std::pair<Generator, Change>> people_;
};

std::vector<std::string> Everybody() {
    std::vector<std::string> names;
    for (const auto& [key, row] : game::DressOutfitByte::Instance()->Dic().at("english"))
        names.push_back(key);
    return names;
}

void Act(DeployersGenerator& person, int action, bool sits) {
    auto& animator = *person.object().Get<Animator>();
    animator.SetInt(AnimatorHashIDs::bodyInt, action);
    animator.SetBool(AnimatorHashIDs::sittingBool, sits);
    person.clothDeployer()->SitStandChange(sits);
}

void People(Sheet& sheet) {
    // Standing, sitting, flying and carried; then all dances, and what they show when they wait.
    for (const auto& [action, sits] : {std::pair(0, false),
                                       {0, true},
                                       {1, false},
                                       {3, false},
                                       {11, false},
                                       {12, false},
                                       {13, false},
                                       {14, false},
                                       {31, false},
                                       {32, false},
                                       {33, false}})
        for (const std::string& name : Everybody())
            sheet.Add(name, [=](DeployersGenerator& person) { Act(person, action, sits); });
}

void Faces(Sheet& sheet) {
    for (const char* face : {"Default", "Laughing", "Surprised", "Crying", "Embarrassed", "Angry", "Eating",
                             "Sleeping", "Impish"})
        for (const std::string& name : Everybody())
            sheet.Add(name, [=](DeployersGenerator& person) {
                person.animatorDeployer()->DoFacialExpression(face);
            });
}

void Suits(Sheet& sheet) {
    for (const char* name : {"Npc001", "Npc002", "Npc013"})
        for (const bool sits : {false, true})
            for (int suit = 1; suit <= 15; suit++)
                sheet.Add(name, [=](DeployersGenerator& person) {
                    person.clothDeployer()->ChangeCloth(suit, false);
                    person.clothDeployer()->ChangeShoes(std::min(suit, 12));
                    Act(person, 0, sits);
                });
}

// Puts on "HeadWear12".
void PutOn(const DeployersGenerator& person, const char* slot, int number) {
    const auto thing =
        Resources::Load<Template>(fmt::format("Contents/Common/Prefabs/DressUp/{}{}", slot, number));
    SandboxBehaviourManager::GetBehaviour<SandboxBehaviourWear>(*person.sandboxObject()->FindSlot(slot),
                                                                *thing->Make()->Get<SandboxObject>())
        ->DeserializeStart();
}

void Worn(Sheet& sheet) {
    for (const auto& [slot, count] :
         {std::pair("HeadWear", 10), {"FaceWear", 8}, {"FacePainting", 8}, {"Wings", 6}})
        for (int number = 1; number <= count; number++)
            for (const char* name : {"Npc001", "Npc002", "Npc010"})
                sheet.Add(name, [=](DeployersGenerator& person) { PutOn(person, slot, number); });
}

void Hair(Sheet& sheet) {
    for (int style = 1; style <= 64; style++)
        sheet.Add(style % 2 ? "Npc002" : "Npc003",
                  [=](DeployersGenerator& person) { person.clothDeployer()->ChangeHair(style, false); });
}

void Dyes(Sheet& sheet) {
    for (int dye = 0; dye <= 7; dye++)
        for (const int style : {1,  2,  3,  4,  9,  12, 18, 24, 33, 42, 45, 48, 15,
                                21, 51, 53, 54, 55, 56, 57, 58, 59, 60, 62, 63, 64})
            sheet.Add("Npc001", [=](DeployersGenerator& person) {
                person.clothDeployer()->ChangeHair(style, false);
                person.clothDeployer()->ChangeMultiHairColor(dye, false);
            });
}

void Hats(Sheet& sheet) {
    for (int hat = 1; hat <= 10; hat++)
        for (const std::string& name : Everybody())
            sheet.Add(name, [=](DeployersGenerator& person) { PutOn(person, "HeadWear", hat); });
}

void Makeup(Sheet& sheet) {
    for (int lipstick = 0; lipstick <= 10; lipstick++)
        for (const std::string& name : Everybody())
            sheet.Add(name, [=](DeployersGenerator& person) {
                person.animatorDeployer()->ChangeLipsColor(lipstick, false);
                person.clothDeployer()->ChangeMultiHairColor(lipstick % 8, false);
            });
}

struct Kind {
    int columns, rows;
    void (*fill)(Sheet&);
};
const std::map<std::string, Kind> kinds{{"people", {15, 11, People}}, {"faces", {15, 9, Faces}},
                                        {"suits", {15, 6, Suits}},    {"worn", {16, 6, Worn}},
                                        {"hair", {16, 4, Hair}},      {"dyes", {26, 8, Dyes}},
                                        {"hats", {15, 10, Hats}},     {"makeup", {15, 11, Makeup}}};

}  // namespace

int main(int count, char** words) {
    const auto kind = count == 3 ? kinds.find(words[1]) : kinds.end();
    if (kind == kinds.end()) {
        fmt::print(stderr, "usage: people-sheet people|faces|suits|worn|hair|dyes|hats|makeup PICTURE.png\n");
        return 2;
    }
    const auto& [columns, rows, fill] = kind->second;
    constexpr float pixels = 50;
    const Vec2 size(Sheet::width * columns, Sheet::height * rows);
    const bench::UnseenScreen screen(static_cast<int>(size.x * pixels), static_cast<int>(size.y * pixels));
    Resources::Open(bench::ProgramFolder() / "package");
    Clock::Step(1 / 60.0);

    SceneObject& eye = *SceneObject::Create("Camera");
    eye.tag = "MainCamera";
    eye.localPosition(Vec2((size.x - Sheet::width) / 2, Sheet::height - 0.3f - size.y / 2));
    eye.Add<Camera>()->size = size.y / 2;
    eye.Get<Camera>()->background = {1, 0.91f, 0.86f, 1};

    SceneObject& world = *SceneObject::Create("SandboxWorld");
    UiRect::Of(world).size(size);
    world.Add<SandboxWorld>();

    Sheet sheet(columns);
    fill(sheet);
    return WriteFile(words[2], sheet.Draw().EncodePng()) ? 0 : 1;
}
