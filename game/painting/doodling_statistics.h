// How a child paints: which pens, how often, and how often it takes something back or looks closer. It is
// counted for one visit, and stays on the page.
#pragma once

#include <string>

#include "engine/base/value.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

class DoodlingStatistics final : public Component {
 public:
    // What the child holds, and whether it has been counted since it was taken.
    struct C_BrushInfo {
        std::string brushId;
        float brushScale = 1;
        std::string colorId;
        bool recorded = false;
    };
    C_BrushInfo BrushInfo;

    void Init(const std::string& patternCode);

    // Another kind of pen is taken, or another pen.
    void PreRecordBrush(const std::string& brushId) { Take(BrushInfo.brushId, brushId); }
    void PreRecordColor(const std::string& colorId) { Take(BrushInfo.colorId, colorId); }
    void PrePreRecordBrushScale(float size) { BrushInfo.brushScale = size; }

    // The child has painted with what it holds.
    void RecordColoring();
    void RecordUndo() { Count("undoNum"); }
    void RecordClear() { Count("trashNum"); }
    void RecordPainterZoom() { Count("painterZoomNum"); }
    void EndStatistics(int drawTime, int totalTime, int starNum);

    const Value& GetDataTabel() const { return tb; }

 private:
    void Take(std::string& held, const std::string& id);
    void Count(const char* what);

    Value tb;
};

}  // namespace game
