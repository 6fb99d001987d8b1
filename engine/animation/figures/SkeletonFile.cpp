// Reads a file of content/skeletons into a Skeleton.
#include <algorithm>

#include "engine/animation/figures/Pose.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/assets/JsonPlaces.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/render/Sprite.h"

namespace tallivar {

// Fills an empty skeleton from parsed JSON. Everything is appended, and names are resolved to
// numbers at once, so bones and drawings have to be in place before the skins and animations that
// refer to them. Checks report through Expected, and the code after them relies on it not
// returning.
class SkeletonReader {
public:
    explicit SkeletonReader(Skeleton& skeleton) : skeleton_(skeleton) {}

    void Read(const Json& json) {
        ExpectOnly(json, {"drawing", "walkPace", "mix", "bones", "instead", "skins", "animations"});
        FromJson(skeleton_.sprite_, json["drawing"]);
        if (!skeleton_.sprite_) json["drawing"].Expected("the address of a drawing");
        if (const Json* pace = json.Find("walkPace")) skeleton_.walkPace_ = pace->Float();
        if (const Json* mix = json.Find("mix")) skeleton_.defaultMix_ = mix->Float();

        Within("bones", [&] { ReadBones(json["bones"]); });
        Within("instead", [&] { ReadStandIns(json["instead"]); });

        skeleton_.skins_.push_back({.name = "default"});
        for (const JsonMember& skin : MembersOf(json["skins"])) Within(skin.key, [&] { ReadSkin(skin.key, skin.value); });
        for (const JsonMember& animation : MembersOf(json["animations"])) {
            Within(animation.key, [&] { ReadAnimation(animation.key, animation.value); });
        }
    }

private:
    static constexpr int none = Skeleton::none;
    static constexpr float metresAUnit = 1 / drawingUnitsPerMetre;

    void ReadBones(const Json& parents) {
        // Bones go first, so that the first drawings match them, and the remaining parts follow.
        // The hierarchy sets the order of the bones, while backToFront_ keeps that of the sprite's
        // parts: with the parts arm and body, and arm hanging on body, the bones are body 0 and
        // arm 1, and the list is 1, 0.
        for (const JsonMember& bone : parents.Members()) AddBone(bone.key, parents, 0);
        for (const SpritePart& part : skeleton_.sprite_->Parts()) {
            const int bone = skeleton_.FindBone(part.name);
            if (bone == none) {
                AddDrawing(part, none);
            } else {
                skeleton_.backToFront_.push_back(bone);
            }
        }
    }

    // Adds a bone after its parents.
    int AddBone(const std::string& name, const Json& parents, size_t depth) {
        // A bone may already have been added as the parent of an earlier one. The empty name,
        // which a root gives as its parent, ends the climb.
        if (const int known = skeleton_.FindBone(name); name.empty() || known != none) return known;
        const SpritePart* part = skeleton_.sprite_->FindPart(name);
        if (!part || !parents.Find(name)) Json(name).Expected("a bone that is a part of the drawing");
        // A chain without a cycle is never deeper than the number of members. If a hangs on b and
        // b on a, the calls are a at 0, b at 1, a at 2 and b at 3, which exceeds the 2 members.
        if (depth > parents.Size()) Json(name).Expected("a bone that doesn't hang on itself");

        // The recursion appends to bones_, so this bone's number can only be taken afterwards.
        // From there bones_ and drawings_ grow together, which keeps their indices equal and lets
        // FindBone work while reading.
        const int parent = AddBone(parents[name].Text(), parents, depth + 1);
        const int bone = static_cast<int>(skeleton_.bones_.size());
        skeleton_.bones_.push_back({parent, part->pivot * metresAUnit});
        AddDrawing(*part, bone);
        return bone;
    }

    void AddDrawing(const SpritePart& part, int bone) {
        Quad quad = part.quad;
        for (Vertex& corner : quad) corner.position *= metresAUnit;
        skeleton_.drawings_.push_back({part.name, quad, bone});
    }

    void ReadStandIns(const Json& instead) {
        for (const JsonMember& part : MembersOf(instead)) {
            // The drawing keeps its number behind those of the bones and only learns which bone
            // shows it. If fist is listed under hand, FindPoint can resolve fist.grip to the bone
            // hand, but FindBone still gives none for fist.
            for (const Json& waiting : part.value.Items()) skeleton_.drawings_[DrawingNamed(waiting.Text())].bone = BoneNamed(part.key);
        }
    }

    void ReadSkin(const std::string& name, const Json& standIns) {
        FigureSkin& skin = skeleton_.skins_.emplace_back(FigureSkin{.name = name});
        for (const JsonMember& standIn : standIns.Members()) skin.standIns.push_back({DrawingNamed(standIn.key), Shown(standIn.value)});
    }

    void ReadAnimation(const std::string& name, const Json& json) {
        ExpectOnly(json, {"length", "loop", "turn", "move", "scale", "show", "events"});
        FigureAnimation& animation = skeleton_.animations_.emplace_back();
        animation.name = name;
        animation.length = json["length"].Float();
        if (const Json* loop = json.Find("loop")) animation.loop = loop->Flag();
        // A turn has one number a key, a move or scale has two. Only moves are lengths, so only
        // they are converted to metres.
        animation.turns = ReadLines(json["turn"], 1, 1);
        animation.moves = ReadLines(json["move"], 2, metresAUnit);
        animation.scales = ReadLines(json["scale"], 2, 1);
        for (const JsonMember& line : MembersOf(json["show"])) {
            for (const Json& key : line.value.Items()) animation.shows.push_back({BoneNamed(line.key), key[0].Float(), Shown(key[1])});
        }
        animation.events = ReadKeyedEvents(json["events"], animation.length);
    }

    std::vector<FigureAnimation::BoneLine> ReadLines(const Json& json, int width, float unit) const {
        std::vector<FigureAnimation::BoneLine> lines;
        for (const JsonMember& line : MembersOf(json)) {
            lines.push_back({BoneNamed(line.key), KeyLine(line.value, unit)});
            if (lines.back().keys.Width() != width) line.value[0].Expected(width == 1 ? "a time and a number" : "a time and two numbers");
        }
        return lines;
    }

    int BoneNamed(const std::string& name) const {
        const int bone = skeleton_.FindBone(name);
        if (bone == none) Json(name).Expected("a bone");
        return bone;
    }

    int DrawingNamed(const std::string& name) const {
        const int drawing = skeleton_.FindDrawing(name);
        if (drawing == none) Json(name).Expected("a part of the drawing");
        return drawing;
    }

    // Null is tested first, so that Text is asked only of a value. Null and the empty name both
    // hide the part; another name has to be a known drawing.
    int Shown(const Json& name) const { return name.IsNull() || name.Text().empty() ? Pose::nothing : DrawingNamed(name.Text()); }

    Skeleton& skeleton_;
};

namespace {

// The file of the skeleton that this one is based on, merged with this one's own members.
Json WithLikeness(Json own) {
    const Json* like = own.Find("like");
    if (!like) return own;
    const AssetFile* file = The<Assets>().Files().At(typeid(Skeleton), like->Text());
    if (!file) like->Expected("the name of a skeleton");

    // The base is taken as it stands, and a "like" of its own isn't followed. It would stay in the
    // result, where it isn't among the members that SkeletonReader accepts.
    Json whole = Json::Parse(file->ReadBytes());
    for (const JsonMember& member : own.Members()) {
        if (member.key == "skins" || member.key == "animations") {
            // These two are joined by name: idle and walk in the base, with walk and jump here,
            // give idle, jump and this file's walk. Other members, such as "bones", replace those
            // of the base as a whole.
            Json joined = whole[member.key];
            for (const JsonMember& added : member.value.Members()) joined.Set(added.key, added.value);
            whole.Set(member.key, std::move(joined));
        } else if (member.key != "like") {
            whole.Set(member.key, member.value);
        }
    }
    return whole;
}

}  // namespace

void Skeleton::Read(const AssetFile&, std::string bytes) { SkeletonReader(*this).Read(WithLikeness(Json::Parse(bytes))); }

REGISTER_ASSET(Skeleton, .folder = "skeletons");

}  // namespace tallivar
