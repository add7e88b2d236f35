// What the slots of a skeleton can show, by name. A copy can be changed, and worn by one character alone:
//
//     auto skin = std::make_shared<Skin>(*skeleton.skin());
//     skin->Put(slot.index, "dress", skin->Find(slot.index, "dress")->With(picture));
//     skeleton.skin(skin);
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/skeleton/attachment.h"

namespace engine {

class Skin {
 public:
    explicit Skin(std::string itsName = "") : name(std::move(itsName)) {}

    std::string name;

    struct Entry {
        std::string name;
        std::shared_ptr<const Attachment> attachment;
    };
    // All that a slot can show, in the order in which it came.
    const std::vector<Entry>& EntriesOf(int slot) const;
    // Null when there is none of that name.
    const std::shared_ptr<const Attachment>& Find(int slot, std::string_view name) const;
    // Takes the place of what has that name, or is added.
    void Put(int slot, std::string_view name, std::shared_ptr<const Attachment> attachment);

 private:
    // A list for each slot.
    std::vector<std::vector<Entry>> entries_;
};

}  // namespace engine
