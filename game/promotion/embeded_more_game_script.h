// A small icon in the game's own interface. It shows another game of the same makers, every ten seconds
// another one, and a tap leads to them.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Camera;
class PointerEvent;
}  // namespace engine

namespace game {

using namespace engine;

struct DisplayModel;
class MoreGameBigButton;
class RoundCornerRawImage;
class WebImage;

// Which button it is: the host is told so.
enum class MoreGameType { moregame_butt_main_entry, moregame_butt_game_own };
ENUM_NAMES(MoreGameType, moregame_butt_main_entry, moregame_butt_game_own)

class EmbededMoreGameScript final : public Component {
 public:
    using Release = std::function<void(SceneObject&, PointerEvent&)>;

    // Gets the next tap in place of the icon, with what the icon would have done. It answers whether the icon
    // can be tapped again at once.
    static inline std::function<bool(const Release& icon, SceneObject&, PointerEvent&)> takeOverIconClickOnce;
    // Asks a grown-up, where the settings want that.
    static inline std::function<void()> showParentControllerCallBack;

    // Is it a part of something larger? Then it doesn't count among the visible ones.
    bool isEmbedded = false;
    game::MoreGameType MoreGameType = game::MoreGameType::moregame_butt_game_own;
    // Says in a corner that it is an advert, and how wide that mark is beside the icon.
    bool IsShowAdCornerMark = false;
    float CornerSizeScale = 0.3f;

    FIELDS(isEmbedded, MoreGameType, IsShowAdCornerMark, CornerSizeScale)

    // Null until it has one.
    WebImage* mRawImage();
    // Puts the mark of that kind into the icon's lower left corner.
    void SetCornerMark(const std::string& markType, float roundAngle);

    // Those that a camera sees wholly; the main camera, if nothing else is said.
    static std::vector<EmbededMoreGameScript*> GetAllVisibleScripts(const Camera* camera = nullptr);
    static std::vector<MoreGameBigButton*> GetAllVisibleBigMoreGame(const Camera* camera = nullptr);

    void OnEnable() override;
    void OnFrame() override;

 private:
    Routine Begin();
    void SetGameIcon();
    void OnUp(SceneObject& icon, PointerEvent& event);
    void OpenMoreGameDialog() const;

    Ref<WebImage> _rawImage;
    Ref<RoundCornerRawImage> mMarker;
    bool hasBegun_ = false, isClickable = true;
    std::string mCurrentUrl;
};

}  // namespace game
