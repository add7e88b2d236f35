#include "game/props/pets/pet_exp_ui.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/sequence.h"

namespace game::Sandbox {

COMPONENT(PetExpUI, "PetExpUI");

void PetExpUI::OnFirstFrame() {
    SetUIOffest();
    contentRt->active(false);
}

float PetExpUI::flip() const { return -mainTF->localScale().x; }

void PetExpUI::SetUIOffest() const {
    SceneObject& bar = *contentRt->parent();
    const Vec2 place = bar.localPosition();
    bar.localPosition(Vec2(flip() * std::abs(place.x), place.y));
}

void PetExpUI::SetExp(int curValue, int growValue) {
    growExp_ = std::max(growValue, 1);
    curExp_ = curValue;
    fill->fillAmount = FullnessAt(curExp_);
}

void PetExpUI::ShowUI(bool enable) {
    if (enable) SetUIOffest();
    contentRt->active(enable);
}

Routine PetExpUI::UpdateExp(int value, GrowUpCall growUpCall, float time) {
    ShowUI(true);
    const int after = std::min(curExp_ + value, growExp_);
    Animate([this] { return curExp_; },
            [this](int experience) {
                curExp_ = experience;
                fill->fillAmount = FullnessAt(experience);
            },
            after, time)
        .Ease(Ease::Linear)
        .Owner(this);
    co_await Seconds(time);
    if (leaving()) co_return;
    curExp_ = std::max(curExp_, after);
    ShowUI(false);
    if (growUpCall) growUpCall(curExp_ >= growExp_, curExp_);
}

void PetExpUI::UpdateRealExp(int value, float time, const std::string& tweenid, GrowUpCall growUpCall) {
    ShowUI(true);
    const int after = std::min(curExp_ + value, growExp_);
    const float seconds = (1 - FullnessAt(curExp_)) * time;
    Sequence()
        .Append(Animate([this] { return curExp_; }, [this](int experience) { curExp_ = experience; }, after,
                        seconds))
        .Join(Animate(fill, &Image::fillAmount, FullnessAt(after), seconds))
        .Id(tweenid)
        .Owner(this)
        .OnComplete([this, growUpCall = std::move(growUpCall)] {
            ShowUI(false);
            if (growUpCall) growUpCall(curExp_ >= growExp_, curExp_);
        });
}

}  // namespace game::Sandbox
