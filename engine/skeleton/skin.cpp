/*
 * Keeps a list of named attachments per slot number and searches it from the front. Put lengthens
 * the outer list on demand, while reading past its end gives an empty list or a null attachment.
 */
#include "engine/skeleton/skin.h"

#include <algorithm>
#include <utility>

namespace engine {

const std::vector<Skin::Entry>& Skin::EntriesOf(int slot) const {
    static const std::vector<Entry> none;
    return static_cast<size_t>(slot) < entries_.size() ? entries_[slot] : none;
}

const std::shared_ptr<const Attachment>& Skin::Find(int slot, std::string_view wanted) const {
    static const std::shared_ptr<const Attachment> none;
    for (const Entry& entry : EntriesOf(slot))
        if (entry.name == wanted) return entry.attachment;
    return none;
}

void Skin::Put(int slot, std::string_view entryName, std::shared_ptr<const Attachment> attachment) {
    // With two lists and slot 5, this makes six; the new ones are empty.
    if (entries_.size() <= static_cast<size_t>(slot)) entries_.resize(slot + 1);
    std::vector<Entry>& entries = entries_[slot];
    const auto found = std::ranges::find(entries, entryName, &Entry::name);
    if (found == entries.end()) {
        entries.push_back({std::string(entryName), std::move(attachment)});
    } else {
        // Keeps the entry's place in the order.
        found->attachment = std::move(attachment);
    }
}

}  // namespace engine
