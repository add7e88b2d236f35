// The recipe book of the garden: its pages slide along, and after the last one comes the first.
#pragma once

#include <vector>

#include "engine/drawing/text_renderer.h"
#include "engine/scene/template.h"

namespace game::P004 {

using namespace engine;

class DrinkPageItem final : public Component {
 public:
    // Knows its number, and doesn't show it.
    Ref<TextRenderer> text;

    FIELDS(text)

    void InitPage(int pageIndex);

 private:
    int _pageIndex = 0;
};

class DrinkPageController final : public Component {
 public:
    float pageWidth = 0;
    // From the first to the last.
    std::vector<Ref<Template>> drinkPagePrefabs;

    FIELDS(pageWidth, drinkPagePrefabs)

    int pageCount() const { return static_cast<int>(drinkPagePrefabs.size()); }
    // Is one sliding?
    bool pageLock() const { return turning_.running(); }
    DrinkPageItem* GetDrinkPage() const { return _drinkPages[_curPageIndex - 1].get(); }

    void NextPage() { Turn(1); }
    void LastPage() { Turn(-1); }

    void OnCreate() override;

 private:
    void Turn(int step);
    Routine Slide(Ref<SceneObject> oldPage, Ref<SceneObject> newPage, float way);

    std::vector<Ref<DrinkPageItem>> _drinkPages;
    // The first is 1.
    int _curPageIndex = 1;
    RoutineHandle turning_;
};

}  // namespace game::P004
