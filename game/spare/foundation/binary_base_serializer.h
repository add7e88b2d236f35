// Things that turn themselves into bytes and back.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/spare/foundation/binary_stream.h"

namespace game::PAVEN {

class IBinarySerializable {
 public:
    virtual ~IBinarySerializable() = default;

    virtual std::string ToBytes() = 0;
    virtual void ToBytes(BinaryWriter& writer) = 0;
    virtual void FromBytes(std::string_view data) = 0;
    virtual void FromBytes(BinaryReader& reader) = 0;
};

// Holds one value, which a derived class writes and reads.
template <class T>
class BinaryObject : public IBinarySerializable {
 public:
    T& Value() { return value_; }
    void Value(T value) { value_ = std::move(value); }

    using IBinarySerializable::FromBytes;
    using IBinarySerializable::ToBytes;

    std::string ToBytes() override {
        BinaryWriter writer;
        ToBytes(writer);
        return std::move(writer.bytes);
    }
    void FromBytes(std::string_view data) override {
        BinaryReader reader(data);
        FromBytes(reader);
    }

    // A new one, read from these bytes; it has to be able to read itself.
    static T FromRawBytes(std::string_view data) {
        T result;
        static_cast<IBinarySerializable&>(result).FromBytes(data);
        return result;
    }

 private:
    T value_{};
};

// Writes how many items there are, and then each.
template <class T>
class BinaryList : public BinaryObject<std::vector<T>> {
 public:
    using BinaryObject<std::vector<T>>::FromBytes;
    using BinaryObject<std::vector<T>>::ToBytes;

    void ToBytes(BinaryWriter& writer) override {
        writer.Write(static_cast<int32_t>(this->Value().size()));
        for (const T& item : this->Value()) WriteItem(item, writer);
    }
    // Leaves what is in the list.
    void FromBytes(BinaryReader& reader) override {
        const auto count = reader.Read<int32_t>();
        for (int index = 0; index < count; index++) ReadItem(index, reader);
    }

 protected:
    virtual void WriteItem(const T& item, BinaryWriter& writer) = 0;
    // Reads an item, and puts it where it belongs.
    virtual void ReadItem(int index, BinaryReader& reader) = 0;
};

}  // namespace game::PAVEN
