/*
 * Finds the clip that a container is to play and the part of it that sounds. An item holds a path
 * and loads its clip through the loaders; a box holds several items and the index of the one in
 * use; the multi box holds a box for each language. Indexes are checked before use, so one outside
 * the list gives null, 0 or an empty text.
 */
#include "game/sound/bank/clips.h"

#include <algorithm>

#include "game/sound/bank/loaders.h"
#include "game/sound/bank/runtime_utils.h"

namespace game::PVLibraryTarnSound {

// --- One clip

Ref<SoundClip> ReferenceAudioClipItemInfo::GetReferenceClip() const {
    return RuntimeUtils::IsNullOrEmpty(audioClipFullPath) ? nullptr
                                                          : Loaders::LoadAudioClip(audioClipFullPath);
}

double ReferenceAudioClipItemInfo::GetAudioClipLength() const {
    const Ref<SoundClip> clip = GetReferenceClip();
    return clip ? clip->length() : 0;
}

AudioClipInfo& ReferenceAudioClipItemInfo::GetAudioClipInfo(bool forceRefresh) {
    // Throws away the whole setting, with start, fades and loop points, not just the ends.
    if (forceRefresh) audioClipInfo = {};
    AudioClipInfo& info = audioClipInfo;
    // The end found is written back and stays, even if the path changes later, until a refresh.
    // Without a clip the length is 0, so the next call tries again.
    if (info.endTime == 0) info.endTime = GetAudioClipLength();
    if (info.loopEnd == 0) info.loopEnd = GetAudioClipLength();
    // Worked out at each call, since it is not among the saved fields. A start of 1.5 and an open
    // end in a clip of 10 seconds give 8.5.
    info.ClipLength = info.endTime - info.startTime;
    return info;
}

// --- Several clips

std::vector<std::string> ReferenceAudioClipBox::GetAllReferenceAudioClipNameList() const {
    std::vector<std::string> names;
    for (const ReferenceAudioClipItemInfo& item : clipInfoList) names.push_back(item.nameStr);
    return names;
}

bool ReferenceAudioClipBox::CanGetAudioData(int index) const {
    return index >= 0 && index < static_cast<int>(clipInfoList.size());
}

Ref<SoundClip> ReferenceAudioClipBox::GetAudioClipByIndex(int index) const {
    return CanGetAudioData(index) ? clipInfoList[static_cast<size_t>(index)].GetReferenceClip() : nullptr;
}

ReferenceAudioClipItemInfo* ReferenceAudioClipBox::GetAudioClipItemInfo(int index) {
    // The index in use is checked like any other, so an empty box gives null. The pointer leads
    // into the list: don't keep it over an addition or a removal.
    if (index == -1) index = useIndex;
    return CanGetAudioData(index) ? &clipInfoList[static_cast<size_t>(index)] : nullptr;
}

void ReferenceAudioClipBox::AddAudioClip() {
    AddEmpty();
    // The new item has no path yet, so the box has no sound until it gets one.
    useIndex = static_cast<int32_t>(clipInfoList.size()) - 1;
}

std::string ReferenceAudioClipBox::GetAudioClipName(int index) const {
    return CanGetAudioData(index) ? clipInfoList[static_cast<size_t>(index)].nameStr : "";
}

double ReferenceAudioClipBox::GetAudioClipLength() const {
    return CanGetAudioData(useIndex) ? clipInfoList[static_cast<size_t>(useIndex)].GetAudioClipLength() : 0;
}

void ReferenceAudioClipBox::RemoveByIndex(int index) {
    if (!CanGetAudioData(index)) return;
    clipInfoList.erase(clipInfoList.begin() + index);
    // Keeps the same clip in use when one before it goes: with 3 in use, removing 1 makes it 2. If
    // the one in use goes itself, the first takes over.
    if (index == useIndex) {
        useIndex = 0;
    } else if (index < useIndex) {
        useIndex--;
    }
}

bool ReferenceAudioClipBox::HasThisAudioClip(std::string_view name) const {
    return std::ranges::find(clipInfoList, name, &ReferenceAudioClipItemInfo::nameStr) != clipInfoList.end();
}

bool ReferenceAudioClipBox::RefreshClipIfSame(std::string_view audioGuid,
                                              std::string_view /*newGuid*/) const {
    return std::ranges::find(clipInfoList, audioGuid, &ReferenceAudioClipItemInfo::audioClipGuid) !=
           clipInfoList.end();
}

// --- Clips of several languages

ReferenceAudioClipBox* ReferenceMultiAudioClipBox::GetReferenceAudioClipBoxByLanguage(PVLanguage language) {
    const auto found = std::ranges::find(clipInfoList, language, &ReferenceMultiAudioClipInfo::language);
    return found == clipInfoList.end() ? nullptr : &found->infoBox;
}

ReferenceAudioClipBox& ReferenceMultiAudioClipBox::ForWriting(PVLanguage language) {
    // Looks first, so that a language does not get a second box. The reference leads into the list
    // and may not outlive the adding of another language.
    if (ReferenceAudioClipBox* box = GetReferenceAudioClipBoxByLanguage(language)) return *box;
    return clipInfoList.emplace_back(language).infoBox;
}

Ref<SoundClip> ReferenceMultiAudioClipBox::GetClip(PVLanguage language) {
    const ReferenceAudioClipBox* box = GetReferenceAudioClipBoxByLanguage(language);
    // English steps in only when the language has no box at all. A box without a clip gives null.
    if (!box) box = GetReferenceAudioClipBoxByLanguage(PVLanguage::English);
    return box ? box->GetAudioClip() : nullptr;
}

void ReferenceMultiAudioClipBox::SetUseIndex(PVLanguage language, int index) {
    if (ReferenceAudioClipBox* box = GetReferenceAudioClipBoxByLanguage(language)) box->SetUseIndex(index);
}

void ReferenceMultiAudioClipBox::RemoveByIndex(PVLanguage language, int index) {
    if (ReferenceAudioClipBox* box = GetReferenceAudioClipBoxByLanguage(language)) box->RemoveByIndex(index);
}

bool ReferenceMultiAudioClipBox::RefreshClipIfSame(std::string_view audioGuid,
                                                   std::string_view newGuid) const {
    return std::ranges::any_of(clipInfoList, [&](const ReferenceMultiAudioClipInfo& info) {
        return info.infoBox.RefreshClipIfSame(audioGuid, newGuid);
    });
}

}  // namespace game::PVLibraryTarnSound
