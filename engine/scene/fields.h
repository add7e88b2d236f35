// The fields of a type, by name: how files, tables and settings fill in what the code declares.
//
//     class Quilt : public Prop {
//     public:
//         float speed = 1;
//         std::vector<Ref<SceneObject>> covers;
//         int order() const;  void order(int);
//         void Shake(float by);
//         MORE_FIELDS(Prop, speed, covers, order, Shake)     // FIELDS(...) when no base has a list
//     };
#pragma once

namespace engine {

class FieldList {};

}  // namespace engine
