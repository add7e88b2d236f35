// Puts the elements below an object in rows.
#pragma once

#include "engine/base/listed.h"
#include "engine/ui/arranger.h"

namespace engine {

// It takes all active children that have a rectangle, from left to right and from top to bottom, and leaves
// them their size. They take their places just before the frame is drawn; while it is off, they stay where
// they are.
class Layout final : public Arranger {
 public:
    // How many stand beside each other before a new row begins: 1 puts them below each other, 0 all in one
    // row.
    int columns = 0;
    // Does the object's own rectangle become as wide, or as high, as they need?
    bool fitsWidth = false, fitsHeight = false;

    MORE_FIELDS(Arranger, columns, fitsWidth, fitsHeight)

    // Called once a frame.
    static void PlaceAll();

 private:
    void Place();

    Listed<Layout> listed_{this};
};

}  // namespace engine
