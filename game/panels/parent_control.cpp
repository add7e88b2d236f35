#include "game/panels/parent_control.h"

#include <utility>

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/foundation/extensions.h"
#include "game/foundation/tarn_helper.h"
#include "game/panels/i18n.h"

namespace game {

COMPONENT(ParentControlScript, "ParentControlScript");

ParentControlScript* ParentControlManager::Show(bool isLandscape, std::function<void(bool)> onValidated,
                                                Ref<Canvas> renderCanvas, Ref<SceneObject> origin) {
    if (!renderCanvas) renderCanvas = BasePanel::AnyCanvas();
    SceneObject* panel = renderCanvas
                             ? PAVEN::TarnHelper::InstantiatePrefab(
                                   isLandscape ? "ParentControlL" : "ParentControlP", &renderCanvas->object())
                             : nullptr;
    if (!panel) {
        LogError("Grown-ups can't be asked for: there is no {}", renderCanvas ? "template for it" : "canvas");
        return nullptr;
    }
    auto& script = panel->Need<ParentControlScript>();
    script.OnValidated = std::move(onValidated);
    script.Show(false, std::move(origin));
    return &script;
}

void ParentControlScript::Show(bool /*isChinese*/, Ref<SceneObject> origin) {
    mOrigin = origin;
    Start(Open(std::move(origin), 0.5f, {}));
}

Routine ParentControlScript::Begin() {
    title1->text = I18N::Get("PARENT_VERIFY");
    title2->text = I18N::Get("NUM_CONTINUE");
    std::string words;
    for (int& digit : targetNums) {
        digit = Random::Int(0, 10);
        if (!words.empty()) words.append(I18N::isChinese() ? 9 : 5, ' ');
        words += I18N::Get(fmt::format("NUM_{}", digit));
    }
    targetTexts->text = words;
    ShowDigits();
    for (const Ref<Graphic>& button : numBtns)
        PAVEN::Extensions::OnUpClick(button->object(),
                                     [this](SceneObject& tapped, auto&) { Enter(std::stoi(tapped.name())); });
    co_await BasePanel::Begin();
}

void ParentControlScript::Enter(int digit) {
    PlaySound("CommonUI_Button");
    displayNums[clickCount++] = digit;
    ShowDigits();
    if (clickCount < digits) return;
    clickCount = 0;
    if (displayNums == targetNums)
        Pass();
    else
        Refuse();
}

void ParentControlScript::ShowDigits() {
    for (int i = 0; i < digits; i++)
        displayText[i]->text = displayNums[i] == none ? "" : std::to_string(displayNums[i]);
}

void ParentControlScript::Pass() {
    // The answer comes before whatever else was to follow.
    const Event<> others = std::exchange(OnClosed, {});
    OnClosed.Add(this, [this, others] {
        if (OnValidated) {
            PlaySound("CommonUI_Award");
            OnValidated(true);
        }
        others();
    });
    Close(0.5f);
}

void ParentControlScript::Refuse() {
    ShakePosition(container, {30, 0}, 0.2f, 50).OnComplete([this] {
        PlaySound("CommonUI_Wrong");
        // A digit that was tapped meanwhile goes, too.
        clickCount = 0;
        displayNums.fill(none);
        ShowDigits();
    });
}

}  // namespace game
