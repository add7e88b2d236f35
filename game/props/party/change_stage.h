// The party's stage, with all its looks: each has its own curtains, lights, effects and music. Whoever stands
// on it dances, and the crowd cheers.
#pragma once

#include <string>
#include <vector>

#include "engine/drawing/particle_system.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/props/party/audio_map_data_generator.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/i_renderer_clipper.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

struct StageLightColorsData {
    // One for each of the stage's lights.
    std::vector<Color> currentlightcolor;

    FIELDS(currentlightcolor)
};

class ChangeStage final : public Component,
                          public Sandbox::ICustomActionAfterPlace,
                          public Sandbox::IObjectSerializable,
                          public Sandbox::IRendererClipper {
 public:
    // The stage that shows, from 1 on.
    static inline int BGMindex = 1;

    // What hangs behind and before the dancers; the fourth is the shape in which the music shows.
    std::vector<Ref<SpriteRenderer>> DynamicTextures;
    // The last digits of their pictures' names.
    std::vector<std::string> DTnames{"2", "2", "1", "8"};
    Ref<SpriteRenderer> StageCenter;
    // What has a material for each stage. The second also has a size for each.
    std::vector<Ref<Renderer>> meshs;
    std::vector<Vec2> MaskScale;
    // Two spotlights, then the lamps that turn; and for each stage the numbers of their skins: "1/1/2/2".
    std::vector<Ref<SkeletonBody>> Sps;
    std::vector<std::string> allskins;
    // Twelve around the stage, then those on its floor.
    std::vector<Ref<SpriteRenderer>> Lights;
    std::vector<Ref<SpriteRenderer>> StageLights;
    std::vector<StageLightColorsData> StageLightColors;
    Ref<Sandbox::SandboxObject> stageObj;
    // The effects of each stage: while somebody dances, and while there is music.
    Ref<SceneObject> ParParent;
    std::vector<Ref<SceneObject>> StagePars, SoundPars;
    Ref<SceneObject> soundsTF;
    // The last child of each is no arrow.
    Ref<SceneObject> ArrowLeft, ArrowRight;
    float ChangeArrowTime = 0.4f, ChangeCenterTime = 4;
    // The effects grow with that many of the lowest parts of the music.
    int shakerange = 8;
    float soundparscalerate = 1;
    int sampleOffset = 10;
    float bigLerpValue = 0.5f, smallLerpValue = 0.02f;

    // Is the music on?
    bool IsPlay = true;
    int dancecount = 0;
    // Which arrow is lit, and which picture comes next, 1 to 16.
    int ArrowIndex = 0, CenterIndex = 1;
    // Only while the stage is seen.
    bool CanChangeCenter = true, CanChangeArrow = true;
    float LightBallSpeed = 0;

    FIELDS(DynamicTextures, DTnames, StageCenter, meshs, MaskScale, Sps, allskins, Lights, StageLights,
           StageLightColors, stageObj, ParParent, StagePars, SoundPars, soundsTF, ArrowLeft, ArrowRight,
           ChangeArrowTime, ChangeCenterTime, shakerange, soundparscalerate, sampleOffset, bigLerpValue,
           smallLerpValue, ChangeCenter)

    // From 1 on.
    void ChangeStageData(int index);
    void PlaySoundAndParticle();
    void PlayParticle();
    void ChangeArrowSprite(const SceneObject& group) const;
    // Hangs up the next of the pictures in its middle: every now and then, and when the stage is tapped.
    void ChangeCenter();
    // The loudspeaker was tapped; an instrument plays.
    void StopEffect();
    void StopEffect2();
    static bool IsSceneLoadedNCanPlaySound();

    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;
    void Serialize() override;
    void Deserialize() override;

    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)

    Rect GetRendererRect() const override;
    void Cull(const Rect&, bool valid) override { CanChangeCenter = CanChangeArrow = valid; }

 private:
    // Reads the large pictures one by one, so that no look keeps the child waiting.
    Routine ReadAhead();
    void FindLightBall();
    void ShowCenter(int number) const;
    void Swell();
    Routine PlayMusic();
    std::string key() const;

    std::vector<Ref<Sprite>> read_;
    // The renderers' own copies don't tell whose they are.
    std::vector<std::string> materialNames_;
    Ref<Renderer> LightBallMesh;
    std::string lightBallMaterial_;
    std::vector<ParticleSystem*> cursoundpar;
    RoutineHandle music_;
    AudioMapDataGenerator::Samples preDBs{};
    float m_changecentertime = 0, m_changearrowtime = 0;
};

}  // namespace game
