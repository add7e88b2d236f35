#include <string>

#include "engine/storage/object_graph.h"
#include "engine/storage/resources.h"
#include "game/data/config_table.h"
#include "tests/bench/bench.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

// The largest table, with as many rows as it will never have, beside the same rows as JSON.
BENCH(tables) {
    Value::List rows;
    for (int i = 0; i < 10'000; i++) {
        rows::PenTemplate pen;
        pen.key = std::to_string(i);
        pen.sort = i;
        pen.penIcon = "Contents/p008_Doodling/UI/Pens/Pen_" + pen.key + ".dyn";
        pen.penTypeId = std::to_string(i / 100);
        pen.penColors = "230,60,70,255";
        pen.penTexturesDic = "Contents/p008_Doodling/Textures/Pens/";
        pen.penTexturesName = "Crayon.dyn";
        pen.remark = "red crayon";
        Value::Record row = WriteRecord(pen).asRecord();
        row.emplace(row.begin(), classMember, "PenTemplateByte+PenTemplate");
        rows.emplace_back(std::move(row));
    }
    const Value table =
        Value::Record{{std::string(classMember), "PenTemplateByte"}, {"data", std::move(rows)}};
    const std::string json = WriteJson(table);
    const TemporaryFolder folder;
    folder.Put("Config/PenTemplateByte.bytes", WriteObjectGraph(table));
    Resources::Open(folder.path);
    report.Ratio(
        "table_10000_as_json", 5, [] { PenTemplateByte::Reload("Config/PenTemplateByte", "bench"); },
        [&] { bench::Keep(ReadJson(json)); });
}
