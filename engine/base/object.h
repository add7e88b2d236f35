// Anything that a Ref can remember: scene objects, components and assets.
#pragma once

#include <cstdint>
#include <string>

namespace engine {

class Object;

// Tells every Ref whether its target still lives. It outlives the target for as long as a Ref may ask.
struct Life {
    // Null from the moment the object is destroyed.
    Object* object = nullptr;
    // Refs that remember the object.
    uint32_t refs = 0;
    // How many still need the object's memory: running routines, and a scene object's components.
    uint32_t pins = 0;
    // Is the memory given back too?
    bool freed = false;
};

class Object {
 public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // A number that no other object of this run has.
    uint32_t id() const { return id_; }

    // What errors call it.
    virtual std::string Describe() const = 0;

    // Is it destroyed? Only its memory is left then, until the end of the frame. A Ref reads as null instead.
    bool gone() const { return life_->object == nullptr; }
    // Is it remembered anywhere?
    bool referenced() const { return life_->refs > 0; }

    Life& life() const { return *life_; }

 private:
    Life* life_;
    uint32_t id_;
};

// Every Ref to the object reads as null from here on; its memory goes at the end of the frame, or when the
// last routine that stands on it has ended.
void Bury(Object& object);

// Frees what was buried and is no longer in use. Called between frames.
void EmptyGraveyard();

}  // namespace engine
