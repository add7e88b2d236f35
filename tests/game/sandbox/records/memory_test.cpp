#include "game/sandbox/records/memory.h"

#include "game/sandbox/records/sandbox_object_data.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

// As it is shown on top of i_object_serializable.h.
class Lamp final : public Component, public IObjectSerializable {
 public:
    void OnCreate() override { bulb_ = object().NeedBelow("Bulb"); }
    void OnFirstFrame() override {
        Need<SandboxSlot>().onClick().Add(this, [this] { Switch(); });
        Show();
    }
    void Switch() {
        isLit_ = !isLit_;
        Show();
        Save(*this);
    }
    void Show() { bulb_->active(isLit_); }

    void Serialize() override { Remember(*this, isLit_); }
    void Deserialize() override {
        isLit_ = Recall<bool>(*this).value_or(false);
        Show();
    }

 private:
    Ref<SceneObject> bulb_;
    bool isLit_ = false;
};
COMPONENT(Lamp, "Test.Lamp");

struct Memory : PlayRoom {
    SandboxObject& Make() {
        SandboxObject& lamp = Put("Lamp", {0, 2}, {.isFurniture = true});
        SceneObject::Create("Bulb", &lamp.mainSlot()->object());
        lamp.mainSlot()->object().Add<Lamp>();
        return lamp;
    }
    static bool IsLit(const SandboxObject& lamp) { return lamp.object().NeedBelow("Bulb").active(); }
};

}  // namespace

TEST_F(Memory, ReturnsBeforeTheFirstFrameAndAfterIt) {
    SandboxObject& today = Make();
    Frames(2);
    EXPECT_FALSE(IsLit(today));
    Tap({0, 2.5f});
    EXPECT_TRUE(IsLit(today));
    const SandboxObjectDataT kept = today.objectSerializeInfo();
    Destroy(&today.object());

    for (const int frames : {0, 2}) {
        SandboxObject& tomorrow = Make();
        Frames(frames);
        tomorrow.objectSerializeInfo() = kept;
        tomorrow.Deserialize();
        Frames(2);
        EXPECT_TRUE(IsLit(tomorrow)) << frames;
    }
}

TEST_F(Memory, IsSavedWhereItIsAskedForOnly) {
    SandboxObject& lamp = Put("Lamp", {0, 2});
    SceneObject& bulb = *SceneObject::Create("Bulb", &lamp.mainSlot()->object());
    SceneObject::Create("Bulb", &bulb);
    for (SceneObject* asked : {&lamp.object(), &lamp.mainSlot()->object()}) {
        lamp.objectSerializeInfo().ExtraDatas.clear();
        auto& part = *asked->Add<Lamp>();
        Save(part);
        EXPECT_EQ(Recall<bool>(part), false) << asked->path();
    }
    try {
        Save(*bulb.Add<Lamp>());
        FAIL() << "nobody asks it";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("SandboxWorld/Lamp/Main/Bulb"), std::string::npos)
            << error.what();
    }
}
