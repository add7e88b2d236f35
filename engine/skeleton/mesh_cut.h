// Cuts a mesh to what its picture covers: clear edges of pictures were cut off, too.
#pragma once

#include "engine/base/math.h"
#include "engine/skeleton/attachment.h"

namespace engine {

// What lies in that part of the uncut picture. Bones bend it just as they do the whole mesh.
SlotMesh Cut(const SlotMesh& mesh, const Rect& part);

}  // namespace engine
