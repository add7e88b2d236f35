/*
 * Runs the party stage. ChangeStageData dresses it for a stage counted from 1 and starts that
 * stage's music and effects, with the material names that OnCreate has read. PlaySoundAndParticle
 * follows IsPlay, which two notifications change; PlayMusic hands the running track to
 * AudioMapDataGenerator, and OnFrame turns its levels into the size of the sound effects. OnFrame
 * also steps the centre picture, whose number is saved, and the arrows. Placed dancers are counted
 * in dancecount, which decides whether the stage's other effects play.
 */
#include "game/props/party/change_stage.h"

#include <fmt/format.h>

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/scene/scenes.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/foundation/notification_center.h"
#include "game/frame/helpers/utilities.h"
#include "game/props/common/dancing.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"
#include "game/sandbox/records/memory.h"
#include "game/sound/audio_manager.h"
#include "game/sound/pv_sound_system.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Sandbox;
using namespace Characters;
using Framework::NotificationCenter;

COMPONENT(ChangeStage, "ChangeStage");

namespace {

constexpr int centerCount = 16, stageLightCount = 12;

Ref<Sprite> FindPicture(const std::string& name) {
    const auto sprite = Utilities::LoadByRelativePath<Sprite>("Contents/P005Party/Textures/" + name + ".dyn");
    if (!sprite) LogError("The stage has no picture \"{}\"", name);
    return sprite;
}

// When the picture can't be loaded, the renderer keeps the one it has.
template <class... Args>
void Show(SpriteRenderer& where, fmt::format_string<Args...> name, Args&&... args) {
    if (const auto sprite = FindPicture(fmt::format(name, std::forward<Args>(args)...)))
        where.sprite = sprite;
}

// "Bars" of ".../Bars1.material.json": the number is the stage's.
std::string MaterialName(const Renderer& renderer) {
    const std::string path = renderer.materials.empty() ? "" : renderer.materials[0]->path;
    // Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole path is taken as
    // the file name.
    const std::string file = path.substr(path.rfind('/') + 1);
    return file.substr(0, file.find_first_of("0123456789."));
}

void TakeMaterial(Renderer& renderer, const std::string& name, int stage) {
    const std::string path = fmt::format("Materials/Stage/{}{}.mat", name, stage);
    if (const auto material = Utilities::LoadByRelativePath<Material>(path))
        renderer.materials = {material};
    else
        LogError("The stage has no material \"{}\"", path);
}

void Play(const std::vector<ParticleSystem*>& effects, bool isOn) {
    for (ParticleSystem* each : effects) isOn ? each->Play() : each->Stop();
}

const PVLibraryTarnSound::PlayContainerCacheModel& Playing() {
    return PVLibraryTarnSound::PVSoundSystem::Instance().playContainerSystem().plays();
}

bool IsDancer(const SandboxObject& who) {
    return who.variety == "Pet" || who.variety == "Adult" || who.variety == "Animal";
}

}  // namespace

void ChangeStage::OnCreate() {
    LogError("start count : {}", Playing().GetTruePlayContainer().size());
    // Entry i belongs to meshs[i]; ChangeStageData relies on the same order, so meshs must not
    // change afterwards.
    for (const Ref<Renderer>& each : meshs) materialNames_.push_back(MaterialName(*each));
    NotificationCenter::AddObserver(NotificationName::OnClickAcoustics, this,
                                    [this](auto...) { StopEffect(); });
    NotificationCenter::AddObserver(NotificationName::OnPlayInstruments, this,
                                    [this](auto...) { StopEffect2(); });
}

void ChangeStage::OnFirstFrame() {
    Start(ReadAhead());
    FindLightBall();
    RendererClipperManager::AddClipper(*this);
}

// Loads two pictures for each stage but only one a frame, which spreads the work: four stages take
// eight frames. The references stay in read_.
Routine ChangeStage::ReadAhead() {
    for (size_t stage = 1; stage <= StagePars.size(); stage++)
        for (const int part : {1, 2}) {
            const auto picture = FindPicture(fmt::format("Build/Bu_P005_Stage00{}_00{}", stage, part));
            // Asked for its place, it goes to the GPU now, and not when it is first drawn.
            if (picture) picture->texture->place();
            read_.push_back(picture);
            co_await NextFrame();
        }
}

// Undoes the AddClipper of OnFirstFrame, so that the manager isn't left with a stage that is gone.
void ChangeStage::OnDestroy() { RendererClipperManager::RemoveClipper(*this); }

// Called on the first frame and again at each change of stage, as the ball may not be there yet.
// Once LightBallMesh is set it returns at once, so the click handler is added only once.
void ChangeStage::FindLightBall() {
    SceneObject* ball = LightBallMesh ? nullptr : Scenes::Find("LightBall_P005");
    if (!ball) return;
    SandboxSlot& slot = *ball->Need<SandboxObject>().mainSlot();
    LightBallMesh = slot.object().child(0)->Need<Renderer>();
    lightBallMaterial_ = MaterialName(*LightBallMesh);
    LightBallSpeed = LightBallMesh->material().GetFloat("_Speed");
    slot.onClick().Add(this, [this] {
        Material& lights = LightBallMesh->material();
        // A click stops a turning ball; the next one brings back the speed kept in LightBallSpeed,
        // since the material then holds only 0.
        lights.Set("_Speed", lights.GetFloat("_Speed") > 0 ? 0 : LightBallSpeed);
    });
}

// The index must be from 1 to the number of stages, and each list read with stage needs an entry
// for it. BGMindex is set first, because the arrows, the music and the effects below go by it.
void ChangeStage::ChangeStageData(int index) {
    const auto stage = static_cast<size_t>(index - 1);
    BGMindex = index;
    // Effects don't move with what the stage does.
    ParParent->parent(stageObj->object().parent());

    // Leaves the last entry out: of four, 0 to 2 get the pictures named in DTnames, and 3 gets the
    // mask below.
    for (size_t i = 0; i + 1 < DynamicTextures.size(); i++)
        Show(*DynamicTextures[i], "Build/Bu_P005_Stage00{}_00{}", index, DTnames[i]);
    Show(*DynamicTextures[3], "Build/Mask_P005_Stage00{}_008", index);
    for (size_t i = 0; i < StageLights.size(); i++)
        StageLights[i]->color = StageLightColors[stage].currentlightcolor[i];
    for (size_t i = 0; i < meshs.size(); i++) TakeMaterial(*meshs[i], materialNames_[i], index);
    meshs[1]->object().localScale(MaskScale[stage]);
    FindLightBall();
    if (LightBallMesh) {
        TakeMaterial(*LightBallMesh, lightBallMaterial_, index);
        // The new material brings its own speed, which the click handler has to restore from now
        // on.
        LightBallSpeed = LightBallMesh->material().GetFloat("_Speed");
    }

    // Needs one piece between the slashes for each of Sps. A piece "2" becomes "ColorSpotlight002"
    // for the first two and "aniTurn002" for the others.
    const std::vector<std::string> skins = Split(allskins[stage], "/");
    for (size_t i = 0; i < Sps.size(); i++)
        Sps[i]->skin((i < 2 ? "ColorSpotlight00" : "aniTurn00") + skins[i]);
    for (size_t i = 0; i < Lights.size(); i++) {
        // The first 12 lights have a picture for each stage. The lamps after them have only two,
        // in turn: stages 1 and 3 take 1, stages 2 and 4 take 2.
        if (i < stageLightCount)
            Show(*Lights[i], "Object/Obj_P005_StageLight_Open00{}_001", index);
        else
            Show(*Lights[i], "Object/Obj_P005_StageLamp002_Open00{}", index % 2 == 1 ? 1 : 2);
    }
    ChangeArrowSprite(*ArrowLeft);
    ChangeArrowSprite(*ArrowRight);

    for (size_t i = 0; i < StagePars.size(); i++) {
        StagePars[i]->active(i == stage);
        SoundPars[i]->active(i == stage);
    }
    // Gathered after the loop has switched this stage's group on, since the search does not ask
    // for inactive objects.
    cursoundpar = SoundPars[stage]->GetAllBelow<ParticleSystem>();
    PlayParticle();
    PlaySoundAndParticle();
}

// --- Music

bool ChangeStage::IsSceneLoadedNCanPlaySound() { return AudioManager::instance()->sceneLoadedNCanPlaySound; }

void ChangeStage::PlaySoundAndParticle() {
    if (IsPlay) {
        Restart(music_, PlayMusic());
    } else {
        // Also ends a PlayMusic that still waits for the scene; otherwise it would start the music
        // after it was switched off.
        music_.Stop();
        SoundManager::PlaySound("BGM_P005Party_Stop", soundsTF.get());
    }
    Play(cursoundpar, IsPlay);
}

Routine ChangeStage::PlayMusic() {
    co_await Until(IsSceneLoadedNCanPlaySound);
    const std::string music = fmt::format("BGM_P005Party_0{}", BGMindex);
    SoundManager::PlaySound(music, soundsTF.get());
    // The track is looked up one frame after the sound was started. If none is found, audioSource
    // stays as it was.
    co_await NextFrame();
    const auto playing = Playing().GetContainerCache(music);
    if (!playing.empty())
        AudioMapDataGenerator::audioSource = playing[0].containerPlayerBase->GetAudioSource();
}

// Switches the music over, and tells the others only when it comes on. StopEffect2, in contrast,
// only ever switches it off.
void ChangeStage::StopEffect() {
    IsPlay = !IsPlay;
    PlaySoundAndParticle();
    if (IsPlay) NotificationCenter::Post(NotificationName::OnPlayStageBgm, Ref<ChangeStage>(this));
}

void ChangeStage::StopEffect2() {
    IsPlay = false;
    PlaySoundAndParticle();
}

// --- What moves by itself

void ChangeStage::OnFrame() {
    if (IsPlay && Clock::Frame() % sampleOffset == 0 && AudioMapDataGenerator::isReady) Swell();
    if (!stageObj->isLoaded()) return;
    // The time is added inside the condition, so it stands still while CanChangeCenter is off or
    // the stage isn't loaded.
    if (CanChangeCenter && (m_changecentertime += Clock::Delta()) >= ChangeCenterTime) ChangeCenter();
    if (CanChangeArrow && (m_changearrowtime += Clock::Delta()) >= ChangeArrowTime) {
        m_changearrowtime = 0;
        ChangeArrowSprite(*ArrowLeft);
        ChangeArrowSprite(*ArrowRight);
        // Goes 0, 1, 2 and back to 0, after the arrows were drawn with the old value.
        ArrowIndex = (ArrowIndex + 1) % 3;
    }
}

// Scales the effects by the mean of the lowest shakerange bands: a mean of 0.5 and a
// soundparscalerate of 0.4 give 1.2. shakerange must be at least 1, as it divides, and at most
// SAMPLECOUNT.
void ChangeStage::Swell() {
    float sum = 0;
    for (int i = 0; i < shakerange; i++) {
        AudioMapDataGenerator::Follow(preDBs[i], AudioMapDataGenerator::dBs[i], bigLerpValue, smallLerpValue);
        sum += preDBs[i];
    }
    const float size = 1 + sum / static_cast<float>(shakerange) * soundparscalerate;
    for (ParticleSystem* each : cursoundpar) each->object().localScale({size, size});
}

void ChangeStage::ShowCenter(int number) const {
    Show(*StageCenter, "Build/Bu_P005_StageCenter0{:02}", number);
}

void ChangeStage::ChangeCenter() {
    m_changecentertime = 0;
    ShowCenter(CenterIndex);
    Save(*this);
    // Moves on only after Save, so that during it CenterIndex is still the number on show. 15 goes
    // to 16, and 16 back to 1.
    CenterIndex = CenterIndex % centerCount + 1;
}

void ChangeStage::ChangeArrowSprite(const SceneObject& group) const {
    // The last child is left out. Of the others, the one at ArrowIndex gets picture 2 and the rest
    // picture 1.
    for (int i = 0; i + 1 < group.childCount(); i++)
        Show(group.child(i)->Need<SpriteRenderer>(), "Build/Bu_P005_StageArrow00{}_00{}", BGMindex,
             i == ArrowIndex ? 2 : 1);
}

std::string ChangeStage::key() const { return stageObj->mainSlot()->object().name() + "_ChangeStage"; }

void ChangeStage::Serialize() { Extensions::UpdateExtraData(RecordOf(object()), key(), CenterIndex); }

void ChangeStage::Deserialize() {
    const int kept = Extensions::GetExtraData<int>(RecordOf(object()), key()).value_or(CenterIndex);
    // A number outside 1 to 16 has no picture, so the current one stays; an unchanged one needs no
    // new picture.
    if (kept == CenterIndex || kept < 1 || kept > centerCount) return;
    CenterIndex = kept;
    ShowCenter(CenterIndex);
}

// --- Dancers

void ChangeStage::PlayParticle() {
    // BGMindex counts from 1 and StagePars from 0, so a stage must have been chosen before this is
    // called.
    Play(StagePars[BGMindex - 1]->GetAllBelow<ParticleSystem>(), dancecount > 0);
}

void ChangeStage::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (IsDancer(giver)) {
        // Counted before PlayParticle below, which goes by dancecount, so that the first dancer
        // already sets the effects off.
        dancecount++;
        BeginToDance(giver, *this);
    }
    PlayParticle();
    if (dancecount == 1) stageObj->Start(SoundManager::PlayWhenLoaded("P005Party_Cheer", soundsTF));
}

void ChangeStage::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver, SandboxBehaviour& behaviour) {
    // Only a behaviour that had really started is taken off the count; otherwise the effects could
    // stop while somebody still dances.
    if (behaviour.lastStatus() != BehaviourStatus::Started || !IsDancer(giver)) return;
    if (--dancecount <= 0) {
        PlayParticle();
        stageObj->Start(SoundManager::PlayWhenLoaded("P005Party_Cheer_Stop", soundsTF));
    }
    // Only an adult's body animation is set back to idle here; pets and animals are left as they
    // are.
    if (giver.variety == "Adult")
        giver.mainSlot()->Need<Animator>().SetInt(AnimatorHashIDs::bodyInt, AnimStateEnum::Idle);
}

// The area the clipper manager gets for this stage is that of its main slot's event collider, not
// of the pictures.
Rect ChangeStage::GetRendererRect() const { return stageObj->mainSlot()->eventCollider()->bounds(); }

}  // namespace game
