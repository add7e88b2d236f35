/*
 * Opening the letter lights it, turns to the next page and lets it rise; closing it puts out the
 * light and brings it to rest.
 */
#include "game/props/magic_room/magic_letter_custom_action.h"

#include <fmt/format.h>

#include "game/frame/helpers/utilities.h"

namespace game::Sandbox {

COMPONENT(MagicLetterCustomAction, "MagicLetterCustomAction");

static Ref<Sprite> PageOfLetter(int number) {
    return Utilities::LoadByRelativePath<Sprite>(
        fmt::format("Contents/P007Magic/Texture/Object/Obj_P007_LetterOpen{:03}.dyn", number));
}

void MagicLetterCustomAction::ChangeLetterSprite(bool isOpen) {
    light->enabled(isOpen);
    if (!isOpen) return ComeToRest();
    ShowNextPage();
    Rise();
}

void MagicLetterCustomAction::ShowNextPage() {
    Ref<Sprite> page = PageOfLetter(++letterPage_);
    // The pages aren't counted beforehand: if 004 isn't found after 003, it goes back to 001.
    // Without that one too, the old picture stays.
    if (!page) page = PageOfLetter(letterPage_ = 1);
    if (page) OpenSR->sprite = page;
}

}  // namespace game::Sandbox
