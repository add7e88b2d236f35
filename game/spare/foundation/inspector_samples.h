// Records that try what a tool for authors can show. The game uses none of them.
#pragma once

#include <array>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

namespace TarnToolKit {

// Lets the tool show on which sorting layer an object is drawn.
class SortingLayerExposed final : public Component {};

}  // namespace TarnToolKit

namespace InspectorSamples {

using Objects = std::vector<Ref<SceneObject>>;

// Gathers small records whose members cover many shapes: plain numbers, fixed and growing lists,
// enums, references, and classes nested in classes. They hold defaults and do next to nothing; the
// few methods with an effect write to the log, and two setters also store a value.
struct DisplayNameSample {
    int IntProperty = 0;
};

struct FolderAssetTest {
    std::string folder;
};

struct GroupSample {
    struct Inner {
        int number = 0;
    };
    // The braces set the numbers to 0; without them a plain local GroupSample would hold undefined
    // values. The array below needs none, since Inner sets its own number.
    std::array<int, 15> numbers{};
    std::array<Inner, 8> inner;
};

struct ShowHideSample {
    enum ECondition { Show, Hide };

    // Nothing in the record itself ties a, b or c to these flags or to the condition.
    bool shouldShow = false, shouldHide = false;
    ECondition condition = Show;
    int a = 1, b = 1, c = 1;
};

struct TitleSample {
    struct Inner {};

    int a = 1;
    std::vector<int> b;
    Inner c;
};

struct HelpBoxSample {
    bool flag = false;
    int number = 0;

    void Method() {}
};

struct ButtonSample {
    void Test1() { Log("Test1"); }
    void Test2(int a, int b) { Log("Test2 {} {}", a, b); }
};

struct ListAndArraySample {
    enum class TestEnum { A, B, C };
    struct Inner {};
    struct Box {
        Vec3 center{}, size{};
    };

    std::array<Vec2, 4> vectors2{};
    std::array<Vec3, 4> vectors3{};
    std::array<Vec4, 4> vectors4{};
    std::array<Rect, 4> rectangles{};
    std::array<Box, 4> boxes;
    std::array<float, 20> floats{};
    std::array<Ref<SceneObject>, 3> objects;
    std::vector<Inner> records;
    Objects transforms;
    std::vector<TestEnum> enums;
    std::vector<Color> colors;
    std::vector<Ref<Component>> components;
};

// Inherits the two logging methods, so every class built on this one has them too.
struct BaseClass : ButtonSample {
    int showProperty = 1;
    std::array<int, 4> shown{1, 1, 1, 1};
    int hidden = 0, readOnly = 0, TestIntProperty = 0;
    std::vector<int> numbers;
};
struct Class3 : BaseClass {};
// The inner records are held by value, so each class has to be complete before the one that
// contains it. A NestedSample therefore carries three full sets of BaseClass members, the deepest
// under nested.inner.inner.
struct Class2 : BaseClass {
    Class3 inner;
};
struct Class1 : BaseClass {
    Class2 inner;
};
struct NestedSample {
    Class1 nested;
};

struct SerializedClassSample2 {
    float innerFloatField = 0;
};
struct SerializedClassSample {
    int innerIntField = 0;
    std::array<Vec3, 4> vectors{};
    std::vector<SerializedClassSample2> inner;
};

class PropertySample {
 public:
    std::vector<int> numbers;
    SerializedClassSample nested;
    Ref<SceneObject> transform, object;
    Objects transforms, objects;

    // Has no field behind it and no setter, so it is 0 for every object.
    int readOnly() const { return 0; }
    float delayed() const { return delayed_; }
    // Logs on every call, also when the value stays the same.
    void delayed(float value) {
        delayed_ = value;
        Log("Delayed set float field value{}", value);
    }

 private:
    float delayed_ = 0;
};

}  // namespace InspectorSamples

namespace PAVEN::CustomEditor::Samples::Runtime {

class CustomPVInspectorTest {
 public:
    int testInt = 0;
    std::vector<InspectorSamples::SerializedClassSample2> records;
    InspectorSamples::Objects objects;

    // The reference shows later changes too, and lasts only as long as the object.
    const std::string& TestString() const { return testString_; }
    void TestString(std::string value) {
        testString_ = std::move(value);
        // Logs the member, because the parameter has just been moved from.
        Log("testString new value:{}", testString_);
    }
    void TestMethod() { Log("call TestMethod"); }

 private:
    std::string testString_;
};

}  // namespace PAVEN::CustomEditor::Samples::Runtime

}  // namespace game
