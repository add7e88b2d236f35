/*
 * Keeps the one register of behaviour kinds and builds from it the ordered lists of what is tried.
 * BEHAVIOUR fills the register through Add() while the program's statics are set up. Each list is
 * looked up by name at its first call and then kept, so a kind registered after that call stays
 * out of it.
 */
#include "game/sandbox/behaviours/behaviour_type.h"

#include <deque>
#include <initializer_list>

namespace game::Sandbox {

namespace {

// Made at the first call, so that it is there whichever .cpp file registers first, and never
// destroyed. It is a deque because adding at its end does not move the entries: registered<T> and
// the lists keep pointers to them.
std::deque<BehaviourType>& Types() {
    static std::deque<BehaviourType>& types = *new std::deque<BehaviourType>;
    return types;
}

// The names come without their prefix: "SandboxBehaviourPlace" is searched as
// "Sandbox.SandboxBehaviourPlace". The match is exact, so the differing spellings in the lists
// below matter, and the order given is kept.
SandboxBehaviourTypes::List Named(std::initializer_list<std::string_view> names) {
    SandboxBehaviourTypes::List list;
    for (const std::string_view name : names)
        if (BehaviourType* type = BehaviourType::Named("Sandbox." + std::string(name))) list.push_back(type);
    return list;
}

}  // namespace

BehaviourType* BehaviourType::Named(std::string_view name) {
    for (BehaviourType& type : Types())
        if (type.name == name) return &type;
    return nullptr;
}

std::vector<BehaviourType*> BehaviourType::all() {
    std::vector<BehaviourType*> list;
    for (BehaviourType& type : Types()) list.push_back(&type);
    return list;
}

// Does not look for duplicates; of two kinds with the same name, Named() finds the one added
// first.
BehaviourType& BehaviourType::Add(BehaviourType type) { return Types().emplace_back(std::move(type)); }

const SandboxBehaviourTypes::List& SandboxBehaviourTypes::Drag() {
    static const List list =
        Named({"SandboxBehaviourHold", "SandboxBehaviourPlace", "SandboxBehaviourGround",
               "SandBoxBehaviorFeed", "SandboxBehaviourSit", "SandboxBehaviourSleep", "SandboxBehaviourWear",
               "SandboxBehaviourPetWear", "SandboxBehaviourErase", "SandboxBehaviourSwimming",
               "SandboxBehaviourScrollList", "SandBoxBehaviorContact"});
    return list;
}

// The ground stands last, so that a place or water below the thing is tried before it.
const SandboxBehaviourTypes::List& SandboxBehaviourTypes::Cast() {
    static const List list =
        Named({"SandboxBehaviourPlace", "SandboxBehaviourSwimming", "SandboxBehaviourGround"});
    return list;
}

const SandboxBehaviourTypes::List& SandboxBehaviourTypes::StartSleep() {
    static const List list = Named({"SandboxBehaviourHold", "SandboxBehaviourWear"});
    return list;
}

const SandboxBehaviourTypes::List& SandboxBehaviourTypes::BringToFront() {
    static const List list = Named(
        {"SandboxBehaviourHold", "SandboxBehaviourWear", "SandboxBehaviourErase", "SandBoxBehaviorFeed"});
    return list;
}

}  // namespace game::Sandbox
