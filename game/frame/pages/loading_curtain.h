// What a child sees while the next page is on its way: pictures that pop up, a bar that fills, and sparks
// under the finger.
#pragma once

#include <string>
#include <vector>

#include "game/frame/views/controller.h"

namespace engine {
class Camera;
class Image;
class Text;
}  // namespace engine

namespace game {

using namespace engine;

// Follows the progress of DataPage. At the end of it, sounds may be heard again.
class LoadingCurtain final : public Framework::ObjectBase<LoadingCurtain> {
 public:
    LoadingCurtain();

    void SetProgress(float value);

 protected:
    void Initialize() override;
    void DidLoad() override;
    void Deinitialize() override;

 private:
    // A place in the row: the picture, and what stands there before it comes.
    struct Icon {
        Ref<SceneObject> placeholder, element;
    };

    // Dresses the curtain for a page, after a row of the table of Loading.
    void InitIcon(const std::string& key);
    // Lets the pictures pop up one after another, again and again.
    void StartPlayTween();
    void ProgressChanged(float value);
    // Sparks where a finger comes down.
    void UpdateListener();

    Ref<Image> _progressBarTrans, _handle, _bg;
    Ref<Text> _value;
    Ref<SceneObject> _iconPanel, _pointParticleParentTrans;
    Ref<Camera> _loadingCamera;
    float _length = 0;
    std::vector<Icon> _icons;
    bool hadshowall = false;
    ListenerToken progressToken_ = 0, updateToken_ = 0;
};

}  // namespace game
