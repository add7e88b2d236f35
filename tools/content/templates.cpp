/*
 * Puts objects together from templates and the changes that entries make to them. Read loads a
 * template once and keeps it completed; Complete starts from a copy of it, or from nothing, and
 * lets Change lay the entry over it. As entries and their children can name templates again, the
 * three call each other until all is filled in.
 */
#include "tools/content/templates.h"

#include <set>

#include "engine/base/fail.h"
#include "tools/files.h"

using engine::Value;

namespace {

constexpr std::string_view ending = ".prefab";

// Records are merged member by member; anything else, lists too, is replaced whole. Changing {"a":
// 1, "b": 2} by {"b": 3} leaves "a" alone.
void ChangeFields(Value& component, const Value& fields) {
    for (const auto& [name, value] : fields.asRecord()) {
        Value& field = component[name];
        if (value.isRecord() && field.isRecord()) {
            ChangeFields(field, value);
        } else {
            field = value;
        }
    }
}

}  // namespace

const Value& Templates::Read(const std::string& path) {
    const std::string name = path.ends_with(ending) ? path : path + std::string(ending);
    if (const auto found = known_.find(name); found != known_.end()) {
        if (found->second.isNothing()) engine::Fail("{} contains itself", name);
        return found->second;
    }
    const std::filesystem::path file = content_ / (name + ".json");
    if (!std::filesystem::exists(file)) engine::Fail("there is no template \"{}\"", path);
    // The empty value is a mark: if completing this template leads back here, the lookup above
    // finds it and fails instead of running forever.
    known_[name];  // it is under way
    const Value content = engine::ReadJson(ReadBytes(file));
    Value object = Complete(content);
    // Otherwise it would bear the name of the template that it was made from.
    if (content["name"].isNothing()) object["name"] = std::filesystem::path(name).stem().string();
    object["madeFrom"] = name;
    return known_[name] = std::move(object);
}

Value Templates::Complete(const Value& entry) {
    const std::string& origin = entry["template"].asText();
    Value object = origin.empty() ? Value(Value::Record()) : Read(origin);
    Change(object, entry);
    return object;
}

void Templates::Change(Value& object, const Value& entry) {
    for (const auto& [name, value] : entry.asRecord())
        if (name != "template" && name != "components" && name != "children") object[name] = value;

    for (const auto& [type, value] : entry["components"].asRecord()) {
        Value& component = object["components"][type];
        if (component.isNothing()) component = Value::Record();
        // Of several of a type, none tells what is asked for here.
        if (value.isRecord() && !component.isList()) ChangeFields(component, value);
    }

    // Each child of the template is changed at most once: children may bear the same name.
    std::set<size_t> changed;
    Value::List children = object["children"].asList();
    const size_t inherited = children.size();
    for (const Value& child : entry["children"].asList()) {
        size_t at = 0;
        while (at < inherited && (changed.contains(at) || children[at]["name"] != child["name"])) at++;
        // A child with a template of its own is always a new one. If the template has two called
        // "Leg", the first two entries of that name change one each, and a third is added.
        if (at == inherited || !child["template"].isNothing()) {
            children.push_back(Complete(child));
        } else {
            changed.insert(at);
            Change(children[at], child);
        }
    }
    object["children"] = std::move(children);
}
