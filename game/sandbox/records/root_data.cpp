#include "game/sandbox/records/root_data.h"

#include <cmath>
#include <cstring>

#include <sandbox_object_data_generated.h>

#include "engine/base/fail.h"

namespace game::Sandbox {

namespace {

namespace saved = ::Sandbox;
using flatbuffers::FlatBufferBuilder;
using flatbuffers::Offset;
template <class T>
using Listed = flatbuffers::Vector<Offset<T>>;

class Writer {
 public:
    FlatBufferBuilder builder{65536};

    template <class Record>
    auto PackAll(const std::vector<Record>& records) {
        std::vector<decltype(Pack(records.front()))> offsets;
        for (const Record& each : records) offsets.push_back(Pack(each));
        return builder.CreateVector(offsets);
    }

    Offset<saved::RootData> Pack(const RootDataT& root) {
        const auto lists = PackAll(root.SandboxObjectDataList);
        const auto foreign = builder.CreateVectorOfStrings(root.ForeignObjectList);
        return saved::CreateRootData(builder, lists, foreign);
    }

    Offset<flatbuffers::String> Pack(const std::string& text) {
        return text.empty() ? 0 : builder.CreateString(text);
    }

    Offset<saved::SandboxObjectDataList> Pack(const SandboxObjectDataListT& list) {
        const auto key = Pack(list.Key);
        return saved::CreateSandboxObjectDataList(builder, key, PackAll(list.SandboxObjects));
    }

    Offset<saved::SandboxObjectData> Pack(const SandboxObjectDataPtr& record) {
        if (record->ObjectId.empty()) Fail("a thing of {} has no id", record->Path);
        const auto id = Pack(record->ObjectId), path = Pack(record->Path), variety = Pack(record->Variety),
                   birth = Pack(record->BirthPlace), current = Pack(record->CurrentPlace);
        const auto held = builder.CreateVectorOfStrings(record->SlotObjects);
        const auto extra = PackAll(record->ExtraDatas);
        const auto slot = Pack(record->BelongSlotInfo);
        const Vec2 at = record->LocalPosition.value_or(Vec2(0, 0));
        const saved::Vec2 place(at.x, at.y);
        return saved::CreateSandboxObjectData(
            builder, id, path, variety, birth, record->Number, record->Serializable,
            static_cast<saved::CreatedType>(record->CreatedType), current, held, extra, slot,
            record->LocalPosition ? &place : nullptr, record->Deserializable, record->ListPriority,
            record->IsDestroyed);
    }

    Offset<saved::SandboxSlotData> Pack(const SandboxSlotDataT& slot) {
        if (slot == SandboxSlotDataT()) return 0;
        const auto object = Pack(slot.ObjId), name = Pack(slot.SlotId), behaviour = Pack(slot.BehaviourType);
        return saved::CreateSandboxSlotData(builder, object, name, behaviour, slot.Timestamp);
    }

    Offset<saved::ExtraData> Pack(const ExtraDataT& data) {
        const auto key = Pack(data.Key), type = Pack(data.Vtype), text = Pack(data.Str);
        const auto list = data.List.empty() ? 0 : builder.CreateVectorOfStrings(data.List);
        const saved::Vec3 place(data.Pos.x, data.Pos.y, data.Pos.z);
        return saved::CreateExtraData(builder, key, type, text, data.Index, data.Single, &place, data.Toggle,
                                      list);
    }
};

float Number(float read) { return std::isfinite(read) ? read : 0; }

class Reader {
 public:
    explicit Reader(size_t size) : left_(size) {}

    std::string Text(const flatbuffers::String* text) {
        if (!text) return {};
        // Each text stands in the file once for each time it is said. A damaged file could say a long one a
        // million times.
        const size_t size = text->size() + sizeof(flatbuffers::uoffset_t) + 1;
        if (size > left_) Fail("it holds more texts than there is room for");
        left_ -= size;
        return text->str();
    }

    template <class T, class Read>
    auto All(const Listed<T>* list, const Read& read) {
        std::vector<decltype(read(static_cast<const T*>(nullptr)))> all;
        if (!list) return all;
        for (const T* each : *list) all.push_back(read(each));
        return all;
    }
    std::vector<std::string> Texts(const Listed<flatbuffers::String>* list) {
        return All(list, [&](const flatbuffers::String* text) { return Text(text); });
    }

    ExtraDataT Extra(const saved::ExtraData& data) {
        ExtraDataT extra{.Key = Text(data.key()), .Vtype = Text(data.vtype()), .Str = Text(data.str())};
        extra.Index = data.index();
        extra.Single = Number(data.single());
        if (const saved::Vec3* at = data.pos())
            extra.Pos = {Number(at->x()), Number(at->y()), Number(at->z())};
        extra.Toggle = data.toggle();
        extra.List = Texts(data.list());
        return extra;
    }

    SandboxObjectDataPtr Record(const saved::SandboxObjectData& data) {
        auto record = std::make_shared<SandboxObjectDataT>();
        record->ObjectId = Text(data.object_id());
        record->Path = Text(data.path());
        record->Variety = Text(data.variety());
        record->BirthPlace = Text(data.birth_place());
        record->Number = data.number();
        record->Serializable = data.serializable();
        if (data.created_type() < saved::CreatedType::MIN || data.created_type() > saved::CreatedType::MAX)
            Fail("{} came into the world in an unknown way", record->ObjectId);
        record->CreatedType = static_cast<CreatedType>(data.created_type());
        record->CurrentPlace = Text(data.current_place());
        record->SlotObjects = Texts(data.slot_objects());
        record->ExtraDatas =
            All(data.extra_datas(), [&](const saved::ExtraData* each) { return Extra(*each); });
        if (const saved::SandboxSlotData* slot = data.belong_slot_info()) {
            record->BelongSlotInfo = {Text(slot->obj_id()), Text(slot->slot_id()),
                                      Text(slot->behaviour_type()), slot->timestamp()};
        }
        const saved::Vec2* at = data.local_position();
        record->LocalPosition = at ? std::optional(Vec2(Number(at->x()), Number(at->y()))) : std::nullopt;
        record->Deserializable = data.deserializable();
        record->ListPriority = std::isfinite(data.list_priority()) ? data.list_priority() : 0;
        record->IsDestroyed = data.is_destroyed();
        return record;
    }

 private:
    size_t left_;
};

}  // namespace

std::string RootDataT::SerializeToBinary() const {
    Writer writer;
    writer.builder.Finish(writer.Pack(*this));
    return {reinterpret_cast<const char*>(writer.builder.GetBufferPointer()), writer.builder.GetSize()};
}

RootDataT RootDataT::DeserializeFromBinary(std::string_view bytes) {
    constexpr size_t largest = 64 << 20, deepest = 8, smallestTable = 16;
    if (bytes.size() > largest) Fail("it is larger than any world");
    const std::string aligned(bytes);
    const auto* data = reinterpret_cast<const uint8_t*>(aligned.data());
    // Tables count each time something points to them, as texts do.
    const auto mostTables = static_cast<flatbuffers::uoffset_t>(bytes.size() / smallestTable + 1);
    flatbuffers::Verifier verifier(data, bytes.size(), deepest, mostTables);
    if (!saved::VerifyRootDataBuffer(verifier)) Fail("it is damaged");

    const saved::RootData& root = *saved::GetRootData(data);
    Reader reader(bytes.size());
    RootDataT read;
    read.SandboxObjectDataList =
        reader.All(root.sandbox_object_data_list(), [&](const saved::SandboxObjectDataList* list) {
            SandboxObjectDataListT unpacked{.Key = reader.Text(list->key())};
            unpacked.SandboxObjects =
                reader.All(list->sandbox_objects(),
                           [&](const saved::SandboxObjectData* each) { return reader.Record(*each); });
            return unpacked;
        });
    read.ForeignObjectList = reader.Texts(root.foreign_object_list());
    return read;
}

}  // namespace game::Sandbox
