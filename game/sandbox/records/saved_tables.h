// What the files hold, read once and changed in place from then on. Where a place has no file yet, its world
// is the one that the game comes with.
#pragma once

#include "game/sandbox/records/flat_buffer_helper.h"

namespace game::Sandbox {

class SavedTables {
 public:
    // All things that were born in a place, wherever they are now; isProjectDatas: as the game came with
    // them. Null when there is no such place.
    static RecordTable* CheckOrCacheSerializeDatas(std::string_view sceneID, bool isProjectDatas = false);
    // The ids of the things that are away from home.
    static std::vector<std::string>& GetForeignObjectList();

    // What goes to the files.
    static FlatBufferHelper::Part Pack(std::string_view sceneID, const RecordTable& table);
    static FlatBufferHelper::Part PackForeignObjectList();

    // Has the place a file, or a copy of the world that the game came with?
    static bool ExistObjectSerializeDatas(std::string_view sceneID, bool isProjectDatas);
    // Takes what was saved of a place over into the package, for those who make the world that the game comes
    // with.
    static void CopyObjectSerializeDatasToProject(std::string_view sceneID);

    // All is read anew, as at the next start.
    static void Forget();
};

}  // namespace game::Sandbox
