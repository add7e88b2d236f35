/*
 * Offers helpers for playing sounds: fade curves, conversions between volume, decibels, percent
 * and hertz, rounding, and questions about actions and containers. The conversions depend on their
 * arguments alone and bring values at the edges to fixed limits. HasEnglishVoice is different: it
 * reads the game's language and may switch the voice container that it is given to English.
 */
#include "game/sound/bank/runtime_utils.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include <fmt/core.h>

#include "engine/base/utf8.h"
#include "game/foundation/setting_asset.h"
#include "game/sound/bank/containers.h"
#include "game/sound/bank/sound_event.h"
#include "game/sound/bank/sound_log.h"
#include "game/sound/bank/tree_elements.h"

namespace game::PVLibraryTarnSound {

// --- Curves and loudness

float RuntimeUtils::EvaluateIn(CurveEase ease, double time, double duration) {
    // Also catches a duration of 0, which would otherwise be divided by below.
    if (time >= duration) return 1;
    const double x = time / duration;
    const auto value = [&]() -> double {
        switch (ease) {
            case CurveEase::Logarithmic1:
                // The formula ends at about 0.999, so the last hundredth of a time unit is set to
                // 1.
                return std::abs(time - duration) < 0.01 ? 1 : 1 - std::pow(2, -10 * x);
            case CurveEase::Sine:
                // A cubic that starts fast: halfway through it is already at 0.875.
                return std::pow(x - 1, 3) + 1;
            case CurveEase::Logarithmic2:
                return std::sin(x * std::numbers::pi / 2);
            case CurveEase::Linear:
                return x;
            case CurveEase::SCurve: {
                const double u = 2 * x;
                // Two parabolas that meet at 0.5: x = 0.25 gives 0.125 and x = 0.75 gives 0.875.
                return u < 1 ? 0.5 * u * u : -0.5 * ((u - 1) * (u - 3) - 1);
            }
            case CurveEase::Exponential1:
                return 1 - std::cos(x * std::numbers::pi / 2);
            case CurveEase::ReciprocalSine:
                return x * x * x;
            case CurveEase::Exponential2:
                // At time 0 the power would give about 0.001, so the start is set to 0.
                return time == 0 ? 0 : std::pow(2, 10 * (x - 1));
        }
        return 1;
    };
    return static_cast<float>(value());
}

constexpr float silence = -96;

float RuntimeUtils::VolumeToDB(float volume) {
    // The logarithm of 0 is minus infinity, hence the fixed floor. A volume of 0.5 gives -6.0.
    return volume == 0 ? silence : RoundValueSaveDigits(20 * std::log10(volume), 1);
}

float RuntimeUtils::DBToVolume(float db) {
    // Anything above 0 dB counts as 0, so the volume never exceeds 1; -20 dB gives 0.1.
    return db <= silence ? 0 : std::pow(10.f, std::min(db, 0.f) / 20);
}

constexpr float lowestHertz = 10, highestHertz = 22'000;

float RuntimeUtils::PercentToCutOffHighFrequency(float percent) {
    // More percent cuts more: 0 leaves 22000 Hz, 25 gives 16500 and 100 ends at 10.
    return percent >= 100 ? lowestHertz : (1 - std::max(percent, 0.f) / 100) * highestHertz;
}

float RuntimeUtils::PercentToCutOffLowFrequency(float percent) {
    // Runs the other way: 25 percent gives 5500 Hz, and 0 or less gives 10.
    return percent <= 0 ? lowestHertz : std::min(percent / 100, 1.f) * highestHertz;
}

double RuntimeUtils::GetNewClipLengthByPitch(double length, float pitch) {
    // At pitch 1.5 a clip of 3 seconds lasts 2. A pitch of 0 or less leaves the length as it is.
    return pitch <= 0 ? length : length / pitch;
}

// --- Numbers and texts

// Brings it to so many digits behind the point, by that way of rounding.
static float SaveDigits(float value, int digits, float (*round)(float)) {
    // With two digits the scale is 100: 1.237 becomes 123.7, is rounded to 124 and comes back as
    // 1.24.
    const float scale = std::pow(10.f, static_cast<float>(digits));
    const float whole = round(value * scale);
    // NaN, infinity and products too large for a float end up as the smallest int32 divided by the
    // scale.
    return std::isfinite(whole) ? whole / scale
                                : static_cast<float>(std::numeric_limits<int32_t>::min()) / scale;
}

float RuntimeUtils::RoundValueSaveDigits(float value, int digits) {
    // In the default rounding mode halves go to the even digit: 0.25 with one digit gives 0.2.
    return SaveDigits(value, digits, std::nearbyint);
}
float RuntimeUtils::CeilValueAndSaveDigits(float value, int digits) {
    return SaveDigits(value, digits, std::ceil);
}
float RuntimeUtils::FloorValueAndSaveDigits(float value, int digits) {
    return SaveDigits(value, digits, std::floor);
}

bool RuntimeUtils::IsNullOrEmpty(std::string_view text) { return text.empty() || Lower(text) == "null"; }

PVLanguage RuntimeUtils::GetNowLanguage() { return SettingReader::ScriptableObject()->Language; }

bool RuntimeUtils::IsControlAll(ExecuteSoundType action) {
    // Relies on the order of the enum: a value put between these two would count as well.
    if (action >= ExecuteSoundType::MuteBGM && action <= ExecuteSoundType::UnMuteOther) return true;
    return NameOf(action).find("All") != std::string::npos;
}

ExecuteSoundType RuntimeUtils::CreateEventByContainerTypeToExecuteSoundType(CreateEventByContainerType type) {
    // Converts by name, so a type needs a namesake in ExecuteSoundType.
    return ConvertEnum<ExecuteSoundType>(NameOf(type));
}

// --- The bank

void RuntimeUtils::GetAllChild(ContainerTreeElement* targetElement,
                               const std::function<void(ContainerTreeElement&)>& call) {
    // The element itself isn't passed to `call`; a parent comes before its children.
    if (!targetElement) return;
    for (ContainerTreeElement* child : targetElement->containers()) {
        call(*child);
        GetAllChild(child, call);
    }
}

ReferenceAudioClipItemInfo* RuntimeUtils::GetAudioClipItemInfo(const ContainerTreeElement& element) {
    // Groups and SoundEmptyContainer lack this interface, so they give null.
    auto* clips = dynamic_cast<ICanGetAllReferenceAudioClip*>(element.referenceContainer().get());
    return clips ? clips->GetAudioClipItemInfo(-1) : nullptr;
}

// Doesn't test whether the clip of the current language is missing; it takes that as given, so ask
// only after that clip wasn't found.
bool RuntimeUtils::HasEnglishVoice(std::string_view elementName, ContainerBase& soundConfig) {
    auto* voice = dynamic_cast<SoundVoiceContainer*>(&soundConfig);
    if (!voice) return false;
    if (voice->HasUseEnglishVoice()) {
        SoundLog::Log("使用英语配音", LogTag::SystemLog);
        return true;
    }
    const PVLanguage language = GetNowLanguage();
    // English is the only fallback, so a game already in English has nothing left to try.
    if (language == PVLanguage::English) {
        SoundLog::LogError(fmt::format("未找到容器 {} 当前English版本的配音资源", elementName),
                           LogTag::SystemLog);
        return false;
    }
    SoundLog::LogWarning(fmt::format("未找到容器 {} 当前{}版本的配音资源,将尝试寻找English版本的配音资源",
                                     elementName, NameOf(language)),
                         LogTag::SystemLog);
    if (voice->GetEnglishClipName().empty()) {
        SoundLog::LogError(fmt::format("未找到容器 {} English版本的配音资源", elementName),
                           LogTag::SystemLog);
        return false;
    }
    SoundLog::LogWarning(fmt::format("找到容器 {} English版本的配音资源,将使用该资源", elementName),
                         LogTag::SystemLog);
    // Set only once an English clip is known to exist; it is a lasting change to the container,
    // not just an answer.
    voice->SetUseEnglishVoice();
    return true;
}

}  // namespace game::PVLibraryTarnSound
