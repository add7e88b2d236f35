// Downloads pictures, a few at a time.
//
//     ImageDownloader::Instance()->GetOne(address, [](const Ref<Texture>& picture) { ... });
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/drawing/texture.h"
#include "game/foundation/singletons.h"

namespace game::Shell {

class ImageDownloader final : public MonoSingleton<ImageDownloader> {
 public:
    using Callback = std::function<void(const Ref<Texture>& texture)>;

    static constexpr int MAX_REQUEST = 10;

    // Told of every address what went wrong, or its picture. Callbacks hear of pictures only.
    Event<const std::string& /*url*/, const std::string& /*error*/> OnError;
    Event<const std::string& /*url*/, const Ref<Texture>&> OnDone;

    void GetOne(std::string url, Callback callback) { Enqueue(std::move(url), std::move(callback)); }
    // There may be fewer callbacks than addresses.
    void GetAll(const std::vector<std::string>& urls, const std::vector<Callback>& callbacks);
    void Enqueue(std::string url, Callback callback);

    // Starts one in each frame, while there are not too many.
    void OnFrame() override;

 private:
    struct Task {
        std::string url;
        Callback callback;
    };

    Routine Download(Task task);

    std::deque<Task> mQueue;
    int mCurrentCount = 0;
};

}  // namespace game::Shell
