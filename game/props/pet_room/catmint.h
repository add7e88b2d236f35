// Catmint: sprigs that make pets dance. They come out of a box or a basin, and go back into it.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Stands on a sprig. Its direct children "onBoxCollider" and "dragCollider" tell how large it is in the box,
// and outside.
class CustomActionAfterDragCatmint final : public Component, public ICustomActionDrag {
 public:
    enum CatmintType { Box, World };

    // What it looks like outside.
    Ref<SpriteRenderer> sprite;

    FIELDS(sprite)

    // The box where it belongs; null for one from the basin.
    void Init(Ref<SceneObject> itsBox) { box = std::move(itsBox); }
    void UpdateStatus(CatmintType type);
    // Puts it back into its box.
    void Reset();

    HEARS(StartCustomActionDrag)

 private:
    Ref<SceneObject> box;
};

// A box of catmint. A tap lets a sprig jump out; it is full again at the next visit. Its slot "Container"
// holds the sprigs, and "Part002" shows that there are some.
class CustomActionAfterPlaceCatmint final : public Component, public ICustomActionAfterPlace {
 public:
    int catminCount = 10;

    FIELDS(catminCount)

    int CatmintCount() const { return container().objectCount(); }
    void CheckCatmintCount() const;
    // Another sprig grows in the box.
    Routine CreateNew();
    void OnDestroyCatmint() { Start(CreateNew()); }
    void OnClickCatmint();

    void OnFirstFrame() override;
    HEARS(StartCustomActionAfterPlace)

 private:
    SandboxSlot& container() const { return *Need<SandboxObject>().FindSlot("Container"); }
    Routine Fill();
};

// A basin in which catmint grows: each tap gives a sprig, but no more than ten at a time.
class PetCatmintBasin final : public Component, public ICustomActionAfterPlace {
 public:
    // What a sprig is made from.
    std::string foodPrefab;

    FIELDS(foodPrefab)

    void OnClick();

    void OnFirstFrame() override;
    HEARS(StartCustomActionAfterPlace)

 private:
    // How many sprigs of all basins are about.
    static inline int CatmintBasinCount = 0;
};

}  // namespace game::Sandbox
