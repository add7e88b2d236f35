#include "engine/drawing/changed_part.h"

#include "engine/base/random.h"
#include "engine/drawing/render_texture.h"
#include "engine/drawing/sprite_mask.h"
#include "tests/engine/drawing/small_screen.h"

using namespace engine;

namespace {

using ChangedParts = SmallScreen;

Color32 AnyColor() { return Color32(Random::Int(0, 256), Random::Int(0, 256), Random::Int(0, 256), 200); }
Vec2 AnyPlace() { return {Random::Float(-0.9f, 0.9f), Random::Float(-0.4f, 0.4f)}; }

}  // namespace

// A heap of pictures, of which now this and now that changes in one of many ways. The screen always shows
// what a picture shows that is drawn from nothing.
TEST_F(ChangedParts, AreNeverOld) {
    Random::Seed(1);
    camera->background = {1, 1, 1, 1};
    std::vector<SpriteRenderer*> heap;
    for (int i = 0; i < 12; i++) {
        heap.push_back(Put(Picture(50, 30, AnyColor()), Vec3(AnyPlace(), 0)));
        heap.back()->sprite->texture->filter(Filter::Point);  // it has a place of its own on the GPU
    }
    const Ref<RenderTexture> board = RenderTexture::Create(40, 40);
    heap[2]->sprite = Sprite::Create(board);
    heap[4]->mask = MaskMode::Outside;
    heap[5]->mask = MaskMode::Inside;
    auto* mask = SceneObject::Create("Mask")->Add<SpriteMask>();
    mask->sprite = Sprite::Create(Texture::Create(Picture(80, 80, white)));

    for (int turn = 0; turn < 400; turn++) {
        SpriteRenderer& one = *heap[std::max(Random::Int(0, 12), Random::Int(0, 12))];
        const int change = Random::Int(0, 60);
        if (change == 0) one.object().localPosition(AnyPlace());
        if (change == 1) one.sprite->texture->Write(Picture(50, 30, AnyColor()));
        if (change == 2) one.color.a = 1.5f - one.color.a;
        if (change == 3) one.material().Set("_BlendDst", Random::Int(0, 2) ? 1 : 10);
        if (change == 4) one.object().active(!one.object().active());
        if (change == 5) board->Clear(Color{0, Random::Float(0.0f, 1.0f), 0, 1});
        if (change == 6) mask->object().localPosition(AnyPlace());
        if (change == 7) camera->size = 1.1f - camera->size;
        if (change == 8) camera->background = {Random::Float(0, 1), 1, 1, 1};
        RunFrame();
        const Picture seen = Screen::Read();

        camera->target = RenderTexture::Create(200, 100);
        camera->Draw();
        ASSERT_EQ(seen.pixels, camera->target->Read().pixels) << "turn " << turn << ", change " << change;
        camera->target = nullptr;
    }
}
