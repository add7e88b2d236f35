#include <algorithm>
#include <initializer_list>
#include <numeric>
#include <stdexcept>

#include "engine/base/fail.h"
#include "engine/base/log.h"
#include "engine/skeleton/skeleton_data.h"

namespace engine {

namespace {

float Number(const Value& value, std::string_view name, float otherwise = 0) {
    const Value& member = value[name];
    if (!member.isNumber() && !member.isNothing()) Fail("\"{}\" is no number", name);
    return static_cast<float>(member.asNumber(otherwise));
}

Vec2 Point(const Value& value) {
    const Value::List& list = value.asList();
    if (list.size() != 2 || !list[0].isNumber() || !list[1].isNumber())
        Fail("a point is a list of two numbers");
    return {list[0].asNumber(), list[1].asNumber()};
}

std::vector<Vec2> Points(const Value& value) {
    std::vector<Vec2> points;
    for (const Value& each : value.asList()) points.push_back(Point(each));
    return points;
}

BonePose Pose(const Value& value) {
    BonePose pose{.rotation = Number(value, "rotation")};
    if (!value["position"].isNothing()) pose.position = Point(value["position"]);
    if (!value["scale"].isNothing()) pose.scale = Point(value["scale"]);
    return pose;
}

// When the last of all keys in it comes.
float LastTime(const Value& value) {
    float last = 0;
    for (const auto& [name, member] : value.asRecord()) last = std::max(last, LastTime(member));
    for (const Value& key : value.asList())
        if (!key.asList().empty()) last = std::max(last, static_cast<float>(key.asList()[0].asNumber()));
    return last;
}

// Reads a skeleton's file. What is wrong is thrown with its place: half a skeleton would fall apart.
class SkeletonReader {
 public:
    explicit SkeletonReader(const std::string& path) : path_(path) {}

    Ref<Asset> Read(const Value& file) {
        Check(file, {"like", "material", "pictures", "bones", "slots", "ik", "skins", "animations"});
        if (const std::string& material = file["material"].asText(); !material.empty()) {
            data_->material = Resources::Load<Material>(material);
            if (!data_->material) Fail("there is no material \"{}\"", material);
        }
        pictures_ = file["pictures"].asText();
        if (!pictures_.empty() && !pictures_.ends_with('/')) pictures_ += '/';

        Each("bone", file["bones"], [&](auto& name, auto& value) { ReadBone(name, value); });
        if (data_->bones.empty()) Fail("it has no bones");
        Each("slot", file["slots"], [&](auto& name, auto& value) { ReadSlot(name, value); });
        PlaceRest();
        Each("ik", file["ik"], [&](auto& name, auto& value) { ReadIk(name, value); });
        Each("skin", file["skins"], [&](auto& name, auto& value) { ReadSkin(name, value); });
        if (data_->skins.empty()) data_->skins.push_back(std::make_shared<Skin>("default"));
        Each("animation", file["animations"], [&](auto& name, auto& value) { ReadAnimation(name, value); });
        return data_;
    }

 private:
    // Reads all members of a record. What is wrong with one is thrown on with its name.
    template <class Read>
    void Each(std::string_view kind, const Value& record, const Read& read) {
        if (!record.isRecord() && !record.isNothing()) Fail("{}s are no record", kind);
        for (const auto& [name, value] : record.asRecord()) {
            try {
                read(name, value);
            } catch (const std::runtime_error& error) {
                Fail("{} \"{}\": {}", kind, name, error.what());
            }
        }
    }

    // Members that nobody knows are mostly misspelt ones.
    void Check(const Value& record, std::initializer_list<std::string_view> known) const {
        for (const auto& [name, value] : record.asRecord())
            if (std::ranges::find(known, name) == known.end())
                LogWarning("{}: \"{}\" is unknown here", path_, name);
    }

    int BoneNamed(const std::string& name) const {
        const int found = data_->FindBone(name);
        if (found == SkeletonData::none) Fail("there is no bone \"{}\"", name);
        return found;
    }
    int SlotNamed(const std::string& name) const {
        const int found = data_->FindSlot(name);
        if (found == SkeletonData::none) Fail("there is no slot \"{}\"", name);
        return found;
    }

    void ReadBone(const std::string& name, const Value& value) {
        Check(value, {"parent", "position", "rotation", "scale"});
        const std::string& parent = value["parent"].asText();
        data_->bones.push_back({name, parent.empty() ? SkeletonData::none : BoneNamed(parent), Pose(value)});
    }

    void ReadSlot(const std::string& name, const Value& value) {
        Check(value, {"bone", "attachment", "color"});
        SkeletonData::Slot slot{name, BoneNamed(value["bone"].asText()), name};
        for (const auto& [member, content] : value.asRecord())
            if (member == "attachment") slot.attachment = content.asText();
        if (!value["color"].isNothing()) slot.color = KeyColor(value["color"]);
        data_->slots.push_back(std::move(slot));
    }

    void PlaceRest() {
        for (const SkeletonData::Bone& bone : data_->bones) {
            const Affine own = bone.rest.placement();
            rest_.push_back(bone.parent == SkeletonData::none ? own : own.Inside(rest_[bone.parent]));
        }
    }

    void ReadIk(const std::string& name, const Value& value) {
        Check(value, {"bones", "target", "bend", "mix"});
        const Value::List& bones = value["bones"].asList();
        if (bones.empty() || bones.size() > 2) Fail("it turns one or two bones");
        SkeletonData::Ik ik{.name = name, .bone = BoneNamed(bones.back().asText())};
        if (bones.size() == 2) {
            ik.upper = BoneNamed(bones[0].asText());
            if (data_->bones[ik.bone].parent != ik.upper)
                Fail("\"{}\" is not the parent of \"{}\"", bones[0].asText(), bones[1].asText());
        }
        ik.target = BoneNamed(value["target"].asText());
        for (int at = ik.target; at != SkeletonData::none; at = data_->bones[at].parent)
            if (at == ik.bone || at == ik.upper) Fail("its target hangs on what it turns");
        ik.end = rest_[ik.bone].Inverse().Apply(rest_[ik.target].origin);
        ik.clockwise = Number(value, "bend", 1) < 0;
        ik.mix = Number(value, "mix", 1);
        data_->iks.push_back(std::move(ik));
    }

    // --- Skins

    void ReadSkin(const std::string& name, const Value& value) {
        const auto skin = std::make_shared<Skin>(name);
        Each("slot", value, [&](auto& slotName, auto& entries) {
            const int slot = SlotNamed(slotName);
            Each("attachment", entries, [&](auto& entry, auto& content) {
                skin->Put(slot, entry, ReadAttachment(slotName, slot, content));
            });
        });
        data_->skins.push_back(skin);
    }

    std::shared_ptr<const Attachment> ReadAttachment(const std::string& slotName, int slot,
                                                     const Value& value) {
        Check(value, {"picture", "position", "rotation", "scale", "mesh"});
        Ref<Sprite> picture;
        if (const std::string& name = value["picture"].asText(); !name.empty()) {
            const std::string place = name.starts_with('/') ? name.substr(1) : pictures_ + name;
            picture = Resources::Load<Sprite>(place);
            if (!picture) LogError("{}: slot \"{}\": there is no picture \"{}\"", path_, slotName, place);
        }
        const Affine place = Pose(value).placement();
        std::shared_ptr<const SlotMesh> mesh;
        if (!value["mesh"].isNothing()) mesh = ReadMesh(value["mesh"], place, slot, picture.get());
        return std::make_shared<Attachment>(std::move(picture), place, std::move(mesh));
    }

    std::shared_ptr<const SlotMesh> ReadMesh(const Value& value, const Affine& place, int slot,
                                             const Sprite* picture) {
        Check(value, {"vertices", "uvs", "triangles", "bones"});
        const auto mesh = std::make_shared<SlotMesh>();
        mesh->vertices = Points(value["vertices"]);
        mesh->uvs = Points(value["uvs"]);
        const size_t count = mesh->vertices.size();
        if (count == 0) Fail("its mesh has no vertices");
        if (mesh->uvs.empty()) {
            if (!picture) Fail("its mesh has neither \"uvs\" nor a picture");
            for (const Vec2 vertex : mesh->vertices)
                mesh->uvs.push_back(vertex * picture->pixelsPerUnit / picture->fullSize + 0.5f);
        }
        if (mesh->uvs.size() != count) Fail("its mesh has {} vertices, but {} uvs", count, mesh->uvs.size());
        for (const Value& corner : value["triangles"].asList()) {
            const int64_t number = corner.asWhole(-1);
            if (number < 0 || number >= static_cast<int64_t>(count))
                Fail("a triangle has a corner that is no vertex");
            mesh->triangles.push_back(static_cast<uint16_t>(number));
        }
        if (mesh->triangles.empty() || mesh->triangles.size() % 3) Fail("three corners make a triangle");
        for (Vec2& vertex : mesh->vertices) vertex = place.Apply(vertex);
        if (!value["bones"].isNothing()) ReadPulls(*mesh, value["bones"], rest_[data_->slots[slot].bone]);
        return mesh;
    }

    void ReadPulls(SlotMesh& mesh, const Value& value, const Affine& home) {
        const size_t count = mesh.vertices.size();
        std::vector<float> sums(count, 0);
        Each("bone", value, [&](auto& name, auto& weights) {
            BoneNamed(name);
            if (weights.asList().size() != count) Fail("each vertex needs a weight");
            for (size_t i = 0; i < count; i++) sums[i] += static_cast<float>(weights.asList()[i].asNumber());
        });
        for (size_t i = 0; i < count; i++) {
            if (!(sums[i] > 0)) Fail("vertex {} of its mesh is moved by no bone", i);
            for (const auto& [name, weights] : value.asRecord()) {
                const auto weight = static_cast<float>(weights.asList()[i].asNumber());
                const int bone = data_->FindBone(name);
                if (weight > 0)
                    mesh.pulls.push_back(
                        {bone, weight / sums[i], rest_[bone].Inverse().Apply(home.Apply(mesh.vertices[i]))});
            }
            mesh.pullEnds.push_back(mesh.pulls.size());
        }
    }

    // --- Animations

    void ReadAnimation(const std::string& name, const Value& value) {
        Check(value, {"length", "bones", "slots", "order"});
        SkeletonAnimation animation{.name = name, .length = Number(value, "length", LastTime(value))};
        const float length = animation.length;
        Each("bone", value["bones"], [&](auto& boneName, auto& tracks) {
            Check(tracks, {"rotation", "position", "scale"});
            animation.bones.push_back({BoneNamed(boneName), Timeline<float>(tracks["rotation"], length),
                                       Timeline<Vec2>(tracks["position"], length),
                                       Timeline<Vec2>(tracks["scale"], length)});
        });
        Each("slot", value["slots"], [&](auto& slotName, auto& tracks) {
            Check(tracks, {"attachment", "color"});
            const auto readName = [](const Value& shown) { return shown.asText(); };
            animation.slots.push_back({SlotNamed(slotName),
                                       Steps<std::string>(tracks["attachment"], readName),
                                       Timeline<Color>(tracks["color"], length)});
        });
        animation.order =
            Steps<std::vector<uint16_t>>(value["order"], [&](auto& moves) { return ReadOrder(moves); });
        std::ranges::sort(animation.bones, {}, &SkeletonAnimation::BoneTrack::bone);
        std::ranges::sort(animation.slots, {}, &SkeletonAnimation::SlotTrack::slot);
        data_->animations.push_back(std::move(animation));
    }

    std::vector<uint16_t> ReadOrder(const Value& moves) const {
        std::vector<uint16_t> order(data_->slots.size());
        std::iota(order.begin(), order.end(), uint16_t{0});
        for (const auto& [moved, before] : moves.asRecord()) {
            const auto slot = static_cast<uint16_t>(SlotNamed(moved));
            const int next = SlotNamed(before.asText());
            if (next == slot) Fail("slot \"{}\" can't be drawn before itself", moved);
            std::erase(order, slot);
            order.insert(std::ranges::find(order, next), slot);
        }
        return order;
    }

    const std::string& path_;
    const Ref<SkeletonData> data_ = new SkeletonData;
    std::string pictures_;
    // Where the bones are at rest.
    std::vector<Affine> rest_;
};

// A file with all that it took over from the one that it is like.
class SkeletonFile final : public Asset {
 public:
    explicit SkeletonFile(Value itsContent) : content(std::move(itsContent)) {}

    const Value content;
};

// Records are changed member by member, and everything else as a whole.
void Change(Value& value, const Value& change) {
    if (!value.isRecord() || !change.isRecord()) {
        value = change;
        return;
    }
    for (const auto& [name, member] : change.asRecord()) Change(value[name], member);
}

Ref<Asset> ReadFile(std::string_view bytes, const std::string&) {
    const Value own = ReadJson(bytes);
    const std::string& like = own["like"].asText();
    if (like.empty()) return new SkeletonFile(own);
    const Ref<SkeletonFile> other = Resources::Load<SkeletonFile>(like);
    if (!other) Fail("there is no skeleton \"{}\", or it is like itself", like);
    Value whole = other->content;
    Change(whole, own);
    return new SkeletonFile(std::move(whole));
}
ASSET(SkeletonFile, ReadFile, ".skeleton");

Ref<Asset> ReadSkeleton(std::string_view bytes, const std::string& path) {
    const Ref<Asset> file = ReadFile(bytes, path);
    return SkeletonReader(path).Read(static_cast<const SkeletonFile&>(*file).content);
}
ASSET(SkeletonData, ReadSkeleton, ".skeleton");

}  // namespace

}  // namespace engine
