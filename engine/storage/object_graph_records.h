// The numbers by which the format MS-NRBF tells its records and types apart.
#pragma once

#include <cstdint>

namespace engine::nrbf {

enum class RecordKind : uint8_t {
    Header = 0,
    ClassWithId = 1,
    SystemClass = 4,
    Class = 5,
    Text = 6,
    Array = 7,
    TypedPrimitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    FewNulls = 13,
    ManyNulls = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    TextArray = 17,
};

// What a member or an array's element is declared to be.
enum class TypeKind : uint8_t {
    Primitive = 0,
    Text = 1,
    Object = 2,
    SystemClass = 3,
    Class = 4,
    ObjectArray = 5,
    TextArray = 6,
    PrimitiveArray = 7,
};

enum class Primitive : uint8_t {
    Bool = 1,
    Byte = 2,
    Double = 6,
    Int16 = 7,
    Int32 = 8,
    Int64 = 9,
    SByte = 10,
    Single = 11,
    UInt16 = 14,
    UInt32 = 15,
    UInt64 = 16,
};

}  // namespace engine::nrbf
