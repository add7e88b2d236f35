// What has changed, on its way to the files. It is written on another thread: at once, or as soon as the disk
// has taken what changed before.
#pragma once

#include "game/sandbox/records/flat_buffer_helper.h"

namespace game::Sandbox {

class DirtyRecords {
 public:
    // Takes the place of an older record of the same thing.
    static void Add(const SandboxObjectDataPtr& record);
    // A whole file that is to be there, too.
    static void AddFile(FlatBufferHelper::Part file);

    // Hands all of it over now, once the disk has taken what was handed over before.
    static void Write();
    // Waits until the disk has taken it. What it refused is dirty again, and tried once more later.
    static void Finish();
    // Drops what is not yet handed over.
    static void Clear();
};

}  // namespace game::Sandbox
