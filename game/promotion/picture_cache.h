// Pictures of other games, kept as files for a day.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/drawing/texture.h"
#include "engine/motion/routine.h"
#include "engine/scene/component.h"
#include "game/foundation/lru_cache.h"
#include "game/foundation/ordered_dictionary.h"

namespace game::MoreGame {

using namespace engine;

class PictureCache final : public Component {
 public:
    // Where it remembers which files it has.
    static constexpr const char* CACHE_KEY = "more_game_texs";

    // The picture at an address, if it is here; otherwise null, and it is fetched for the next time. It may
    // stay clear for a few frames, until its file is read.
    Ref<Texture> GetTexture(const std::string& url, bool isForFetching);
    // Keeps a picture that was fetched.
    void OnTextureFetched(const Ref<Texture>& texture, const std::string& url);

    // Of all that it has, the eldest first.
    std::vector<std::string> urls() const;
    // Is there an older file than it may be?
    bool IsOutdated(const std::string& url);

    void OnCreate() override { InitDict(); }
    void OnDestroy() override { SaveDict(); }

 private:
    void InitDict();
    void SaveDict();
    Ref<Texture> Open(const std::string& url, const std::string& path);
    Routine Read(Ref<Texture> into, std::string url, std::string file);
    Routine Write(Picture picture, std::string url);
    void Forget(const std::string& url, const std::exception& reason);

    // From addresses to files.
    OrderedDictionary<std::string, std::string> mCachedTextures;
    // What could not be fetched stays here: it is not asked for again today.
    std::set<std::string> mDownloading, writing_;
    // The same few icons take turns again and again.
    PAVEN::LRUCache<std::string, Ref<Texture>> latest_{16};
};

}  // namespace game::MoreGame
