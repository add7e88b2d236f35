// Small helpers of the sounds: curves, loudness, and questions to the bank.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/sound/bank/clips.h"

namespace game::PVLibraryTarnSound {

class ContainerBase;
class ContainerTreeElement;
enum class ExecuteSoundType;
struct AudioLimitBox;

// What a tool offers when it makes an event for a container.
enum class CreateEventByContainerType {
    Play,
    Play_Mutex_Self,
    Stop,
    Pause,
    Resume,
    Break,
    SetVolume,
    ResetVolume,
    SetPitch,
    ResetPitch,
    Mute,
    UnMute,
    SetLPF,
    ResetLPF,
    SetHPF,
    ResetHPF
};
ENUM_NAMES(CreateEventByContainerType, Play, Play_Mutex_Self, Stop, Pause, Resume, Break, SetVolume,
           ResetVolume, SetPitch, ResetPitch, Mute, UnMute, SetLPF, ResetLPF, SetHPF, ResetHPF)

class RuntimeUtils {
 public:
    // How far a fade has gone, from 0 to 1.
    static float EvaluateIn(CurveEase ease, double time, double duration);

    // Silence is -96 dB; otherwise to one decimal.
    static float VolumeToDB(float volume);
    static float DBToVolume(float db);
    // The cut-offs of filters in hertz, the low-pass one first.
    static float PercentToCutOffHighFrequency(float percent);
    static float PercentToCutOffLowFrequency(float percent);
    static double GetNewClipLengthByPitch(double length, float pitch);

    // The larger end counts less than the smaller one when they are the wrong way round.
    static float GetTheLimitValue(float value, float min, float max) {
        return std::max(std::min(value, max), min);
    }
    static float RoundValueSaveDigits(float value, int digits);
    static float CeilValueAndSaveDigits(float value, int digits);
    static float FloorValueAndSaveDigits(float value, int digits);

    // Also "null" counts as nothing.
    static bool IsNullOrEmpty(std::string_view text);
    static PVLanguage GetNowLanguage();
    // Does the action concern all containers, so that it needs none of its own?
    static bool IsControlAll(ExecuteSoundType action);

    // The value of that name; the first one when there is none.
    template <class Enum>
    static Enum ConvertEnum(std::string_view name) {
        for (const EnumName& each : NamesOf(Enum()))
            if (each.name == name) return static_cast<Enum>(each.value);
        return {};
    }
    static ExecuteSoundType CreateEventByContainerTypeToExecuteSoundType(CreateEventByContainerType type);

    // Every container below that one, each before those below itself.
    static void GetAllChild(ContainerTreeElement* targetElement,
                            const std::function<void(ContainerTreeElement&)>& call);
    // The clip in use; null when the container has none.
    static ReferenceAudioClipItemInfo* GetAudioClipItemInfo(const ContainerTreeElement& element);
    // Lets a voice speak English when the language of the game has no clip. False when that has none either.
    static bool HasEnglishVoice(std::string_view elementName, ContainerBase& soundConfig);
};

}  // namespace game::PVLibraryTarnSound
