#include "game/props/common/change_food_state.h"

#include <filesystem>

#include <fmt/format.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "game/frame/helpers/utilities.h"
#include "game/props/common/custom_action_after_place_bbq_plate.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/records/memory.h"

namespace game {

using namespace Sandbox;

COMPONENT(ChangeFoodState, "ChangeFoodState");

void ChangeFoodState::Init() { sp = food().object().GetBelow<SpriteRenderer>(); }

void ChangeFoodState::Show(const std::string& path) {
    const auto look = Utilities::LoadByRelativePath<Material>(path);
    if (!look) LogError("{} has no material \"{}\"", food().object().path(), path);
    if (look && sp) sp->materials = {look};
}

namespace {

// Some food has a picture of its own in chocolate.
std::string ChocolateFor(const SandboxObject& food) {
    const bool isSpecial = food.variety == "Skewer" || food.object().name() == "Food_P005_ManFood001";
    const std::string own = std::filesystem::path(food.path).stem().string();
    return fmt::format("Materials/FoodCook/{}.mat", isSpecial ? own : "Food_P005_ManFoodCommon");
}

}  // namespace

void ChangeFoodState::CurrentState(FoodState value) {
    const IPacked* packet = food().object().Get<IPacked>();
    if (packet && !packet->isOpen()) return;
    _CurrentState = LastState == BBQ ? BBQ : value;
    if (_CurrentState == BBQ && LastState != BBQ) {
        Show("Materials/OverCook/Unlit_Overcooked.mat");
        progress1 = progress2 = 0;
    } else if (_CurrentState == Chocolate) {
        Show(ChocolateFor(food()));
    }
    LastState = _CurrentState;
}

void ChangeFoodState::BeginBBQ(bool begins) {
    if (begins) CurrentState(BBQ);
    _BeginBBQ = begins && _CurrentState == BBQ;
}

void ChangeFoodState::Progress2(float value) {
    progress2 = value;
    const SandboxSlot* plate = food().belongSlot.get();
    auto* grill = plate ? plate->sandboxObject()->object().Get<CustomActionAfterPlaceBBQPlate>() : nullptr;
    if (value >= 1 && grill) grill->PlayCookPar(false, true);
}

void ChangeFoodState::OnFrame() {
    if (!_BeginBBQ || Clock::Frame() % 2 == 0 || !sp) return;
    constexpr float seconds = 1.5f;
    const float step = Clock::Delta() / seconds;
    // What is brown or black when the page closes is so tomorrow, even if it still lies on the grill.
    if (progress1 < 1) {
        progress1 += step;
        sp->material().Set("_Progress0", progress1);
        if (progress1 >= 1) Save(*this);
    } else if (progress2 < 1) {
        Progress2(progress2 + step);
        sp->material().Set("_Progress1", progress2);
        if (progress2 >= 1) Save(*this);
    } else {
        _BeginBBQ = false;
        food().configs.feed.isBadFood = true;
    }
}

void ChangeFoodState::Serialize() {
    Remember(*this, int{_CurrentState}, "FoodState");
    if (_CurrentState != BBQ) return;
    Remember(*this, progress1, "FoodStatePro1");
    Remember(*this, progress2, "FoodStatePro2");
}

void ChangeFoodState::Deserialize() {
    const int state = Recall<int>(*this, "FoodState").value_or(normal);
    if (state == Chocolate || state == BBQ) CurrentState(static_cast<FoodState>(state));
    if (_CurrentState != BBQ || !sp) return;
    progress1 = Recall<float>(*this, "FoodStatePro1").value_or(progress1);
    progress2 = Recall<float>(*this, "FoodStatePro2").value_or(progress2);
    sp->material().Set("_Progress0", progress1);
    sp->material().Set("_Progress1", progress2);
    if (progress2 >= 1) food().configs.feed.isGiver = false;
}

}  // namespace game
