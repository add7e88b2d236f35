#include "engine/base/object.h"

#include <vector>

#include "engine/base/fail.h"
#include "engine/base/ref.h"

namespace engine {

namespace {

uint32_t lastId = 0;
// Never destroyed: what ends with the program may still be buried.
std::vector<Object*>& graveyard = *new std::vector<Object*>;

}  // namespace

Object::Object() : life_(new Life{this}), id_(++lastId) {}

Object::~Object() {
    life_->object = nullptr;
    life_->freed = true;
    if (life_->refs == 0) delete life_;
}

void Bury(Object& object) {
    if (object.gone()) return;
    object.life().object = nullptr;
    graveyard.push_back(&object);
}

void EmptyGraveyard() {
    // Freeing one may bury others; they wait for the next time.
    std::vector<Object*> buried = std::exchange(graveyard, {});
    for (Object* object : buried) {
        if (object->life().pins > 0) {
            graveyard.push_back(object);
        } else {
            delete object;
        }
    }
}

void ThrowDeadRef(std::string_view type) { Fail("a {} was used that does not exist, or no longer", type); }

}  // namespace engine
