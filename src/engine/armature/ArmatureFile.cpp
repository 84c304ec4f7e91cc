/*
 * Turns an XML armature file into bones with displays and movements with key frames. Each armature
 * is built in a draft that its elements change in a fixed order: includes, bones, stances, then
 * moves, so that each kind can refer to those before it. An included file writes into the same
 * draft, which lets the including one refine bones and replace stances or movements by name. Bad
 * values and unknown names are reported with file and row, and reading goes on with a fallback;
 * only a broken document or a wrong top element makes the whole file fail.
 */
#include "engine/armature/ArmatureFile.h"

#include <tinyxml.h>

#include <map>
#include <optional>
#include <set>

#include "engine/armature/ArmatureData.h"
#include "engine/base/Missing.h"
#include "engine/base/Numbers.h"
#include "engine/io/FileUtils.h"
#include "engine/io/parseXml.h"

namespace engine {
namespace {

constexpr float kDegree = 3.14159265358979f / 180;

// Ends a circle of includes: eight may be nested, the ninth is refused.
constexpr int kMostIncludeDepth = 8;

// The places of some bones, by their index.
using Pose = std::map<std::size_t, BoneData>;

// One element of the file that is being read.
struct Element {
    // Only references, so the name and the document must outlive the element; `readInclude` keeps
    // both as locals while it reads the content.
    const std::string& file;
    const TiXmlElement& xml;

    void complain(const std::string& text) const {
        reportMissing(file + ":" + std::to_string(xml.Row()) + ": " + text);
    }

    std::string text(const char* name) const {
        const char* value = xml.Attribute(name);
        return value ? value : "";
    }
    bool has(const char* name) const { return xml.Attribute(name) != nullptr; }
    float number(const char* name, float missing) const {
        const char* text = xml.Attribute(name);
        float value = missing;
        // Text that doesn't begin with a usable number, or gives an infinite one or NaN, counts as
        // left out, but is reported.
        if (text && (readNumbers(text, {&value}) == 0 || !std::isfinite(value))) {
            complain(std::string("no number: ") + name);
            return missing;
        }
        return value;
    }
    int whole(const char* name, int missing) const {
        constexpr float kLargest = 1e9f;
        const float value = number(name, static_cast<float>(missing));
        // The range is checked before the cast, because casting a float that doesn't fit an int is
        // undefined. Fractions are cut off: 2.9 gives 2.
        if (std::abs(value) <= kLargest) return static_cast<int>(value);
        complain(std::string("out of range: ") + name);
        return missing;
    }

    template <class Visit>
    void forEach(const char* name, Visit visit) const {
        for (const auto* child = xml.FirstChildElement(name); child; child = child->NextSiblingElement(name))
            visit(Element{file, *child});
    }
};

// What the element leaves out stays as it is.
void readTransform(const Element& element, BoneData& data) {
    data.x = element.number("x", data.x);
    data.y = element.number("y", data.y);
    data.scaleX = element.number("sx", data.scaleX);
    data.scaleY = element.number("sy", data.scaleY);
    data.zOrder = element.whole("z", data.zOrder);
    // A rotation is a pair of opposite skews: 90 gives about 1.571 and -1.571. "skx" and "sky"
    // come after it, so either can override its half.
    if (element.has("rot")) {
        data.skewX = element.number("rot", 0) * kDegree;
        data.skewY = -data.skewX;
    }
    if (element.has("skx")) data.skewX = element.number("skx", 0) * kDegree;
    if (element.has("sky")) data.skewY = element.number("sky", 0) * kDegree;
}

void readColor(const Element& element, Color4B& color) {
    if (!element.has("rgba")) return;
    int r = 0, g = 0, b = 0, a = 0;
    if (std::sscanf(element.text("rgba").c_str(), "%d,%d,%d,%d", &r, &g, &b, &a) == 4)
        color = Color4B(r, g, b, a);
    else
        element.complain("no colour: rgba");
}

// The number of bones when there is none of that name.
std::size_t findBone(const ArmatureData& armature, const std::string& name) {
    const auto found = std::find_if(armature.bones.begin(), armature.bones.end(),
                                    [&](const BoneInfo& bone) { return bone.name == name; });
    return static_cast<std::size_t>(found - armature.bones.begin());
}

// An armature in the making, with what its later elements can refer to.
struct Draft {
    ArmatureData armature;
    // Stands for "{}" in the names of pictures.
    std::string skins;
    std::map<std::string, Pose> stances;
    int includeDepth = 0;
};

DisplayData readSkin(const Element& skin, const std::string& skins) {
    DisplayData display{skin.text("src")};
    // Only the first "{}" is filled in: with the skins "red", "{}_arm.png" becomes "red_arm.png".
    if (const std::size_t gap = display.pictureName.find("{}"); gap != std::string::npos)
        display.pictureName.replace(gap, 2, skins);
    readTransform(skin, display.transform);
    display.anchor = Vec2(skin.number("ax", display.anchor.x), skin.number("ay", display.anchor.y));
    return display;
}

// A bone that is named again keeps its parent, and gets other displays.
void readBone(const Element& element, Draft& draft) {
    std::vector<BoneInfo>& bones = draft.armature.bones;
    const std::size_t index = findBone(draft.armature, element.text("name"));
    if (index == bones.size()) {
        std::string parent = element.text("parent");
        // A parent has to be in the list already, so parents stand before their children and no
        // bone can become its own ancestor. With an unknown parent the bone is still added, as a
        // root.
        if (!parent.empty() && findBone(draft.armature, parent) == bones.size()) {
            element.complain("no bone before this one is called " + parent);
            parent.clear();
        }
        bones.push_back({element.text("name"), parent});
    }
    BoneInfo& bone = bones[index];
    // For a bone that is named again this starts from its earlier rest, so an including file can
    // change "x" alone.
    readTransform(element, bone.rest);
    bone.displays.clear();
    element.forEach("skin",
                    [&](const Element& skin) { bone.displays.push_back(readSkin(skin, draft.skins)); });
}

// "rot", "rot,x,y" or "rot,x,y,sx,sy"
std::optional<BoneData> parsePlace(const char* text) {
    BoneData place;
    float degrees = 0;
    // Numbers missing at the end keep the defaults: "90,10,5" sets the rotation and the position,
    // not the scale.
    if (readNumbers(text, {&degrees, &place.x, &place.y, &place.scaleX, &place.scaleY}) == 0)
        return std::nullopt;
    place.skewX = degrees * kDegree;
    place.skewY = -place.skewX;
    return place;
}

// Changes the pose; one that is like a stance begins anew from that.
void readPose(const Element& element, const Draft& draft, Pose& pose) {
    if (const auto stance = draft.stances.find(element.text("like")); stance != draft.stances.end())
        pose = stance->second;
    else if (element.has("like"))
        element.complain("no such stance: " + element.text("like"));
    // The other attributes are names of bones, so a bone called "at", "like" or "name" can't be
    // posed here. Bones that aren't mentioned keep their place in the pose.
    for (const auto* attribute = element.xml.FirstAttribute(); attribute; attribute = attribute->Next()) {
        const std::string name = attribute->Name();
        if (name == "at" || name == "like" || name == "name") continue;
        const std::size_t bone = findBone(draft.armature, name);
        const std::optional<BoneData> place = parsePlace(attribute->Value());
        if (bone < draft.armature.bones.size() && place)
            pose[bone] = *place;
        else
            element.complain("no bone with a place: " + name);
    }
}

void readStance(const Element& element, Draft& draft) {
    Pose pose;
    readPose(element, draft, pose);
    draft.stances[element.text("name")] = std::move(pose);
}

// Every bone that one of the poses moves gets a key at each of them.
std::vector<Track> readPoses(const Element& movement, const Draft& draft) {
    std::map<int, Pose> poses;
    std::set<std::size_t> bones;
    // Carried from one pose to the next in the order of the file, not of "at", so a pose needs to
    // name only the bones that change.
    Pose current;
    movement.forEach("pose", [&](const Element& element) {
        readPose(element, draft, current);
        // A second pose at the same frame replaces the first; the map also puts the frames in
        // order.
        poses[element.whole("at", 0)] = current;
        for (const auto& [bone, place] : current) bones.insert(bone);
    });
    std::vector<Track> tracks;
    for (const std::size_t bone : bones) {
        Track& track = tracks.emplace_back(Track{bone});
        // `[]` adds a default place where the pose doesn't have the bone. If the arm is posed at 0
        // and the leg only from 10 on, the leg still gets a key at 0, with no offset of its own
        // given.
        for (auto& [at, pose] : poses) track.keys.push_back({at, pose[bone]});
    }
    return tracks;
}

void readTrack(const Element& element, const ArmatureData& armature, MovementData& movement) {
    Track track{findBone(armature, element.text("bone"))};
    if (track.bone == armature.bones.size()) return element.complain("no such bone: " + element.text("bone"));
    // Lives across the keys: what a key leaves out, even its frame, comes from the one before it
    // in the file.
    KeyFrame key;
    element.forEach("key", [&](const Element& next) {
        key.at = next.whole("at", key.at);
        readTransform(next, key.offset);
        readColor(next, key.color);
        key.display = next.whole("show", key.display);
        track.keys.push_back(key);
    });
    // Sorted only after the values were carried over. Keys at the same frame stay in the order of
    // the file.
    std::stable_sort(track.keys.begin(), track.keys.end(),
                     [](const KeyFrame& a, const KeyFrame& b) { return a.at < b.at; });
    if (!track.keys.empty()) movement.tracks.push_back(std::move(track));
}

// Takes the place of an earlier one of its name.
void readMovement(const Element& element, Draft& draft) {
    ArmatureData& armature = draft.armature;
    MovementData movement{element.text("name")};
    // At least one frame, also for "0" or a negative number.
    movement.frames = std::max(element.whole("frames", 1), 1);
    movement.loop = element.whole("loop", 0) != 0;
    movement.speed = element.number("speed", 1);
    movement.tracks = readPoses(element, draft);
    element.forEach("track", [&](const Element& track) { readTrack(track, armature, movement); });
    element.forEach("event", [&](const Element& event) {
        // An event outside the movement is moved to its nearer end: at 50 in a movement of 30
        // frames it becomes 30.
        movement.events.push_back({std::clamp(event.whole("at", 0), 0, movement.frames), event.text("name")});
    });
    std::stable_sort(movement.events.begin(), movement.events.end(),
                     [](const MovementEvent& a, const MovementEvent& b) { return a.at < b.at; });
    // Overwriting in place keeps the movement's index, so an include's movement can be replaced
    // without shifting the others.
    const auto earlier = std::ranges::find(armature.movements, movement.name, &MovementData::name);
    (earlier != armature.movements.end() ? *earlier : armature.movements.emplace_back()) =
        std::move(movement);
}

void readContent(const Element& element, Draft& draft);

// The content of a file's top element, or of its first armature.
void readInclude(const Element& element, Draft& draft) {
    if (draft.includeDepth == kMostIncludeDepth) return element.complain("includes itself");
    const std::string file = element.text("file");
    TiXmlDocument document;
    parseXml(document, FileUtils::instance().readFile(file), TIXML_ENCODING_UTF8);
    const TiXmlElement* root = document.RootElement();
    if (document.Error() || !root) return element.complain("can't include " + file);
    const TiXmlElement* armature = root->FirstChildElement("armature");
    ++draft.includeDepth;
    // The depth goes up only around this call, so it counts nested includes, and includes side by
    // side don't add up.
    readContent({file, armature ? *armature : *root}, draft);
    --draft.includeDepth;
}

void readContent(const Element& element, Draft& draft) {
    // Set before the includes are read, and only once: if this file says "red" and an included one
    // "blue", the included skins are red too.
    if (draft.skins.empty()) draft.skins = element.text("skins");
    element.forEach("include", [&](const Element& include) { readInclude(include, draft); });
    element.forEach("bone", [&](const Element& bone) { readBone(bone, draft); });
    element.forEach("stance", [&](const Element& stance) { readStance(stance, draft); });
    element.forEach("move", [&](const Element& movement) { readMovement(movement, draft); });
}

std::shared_ptr<const ArmatureData> readArmature(const Element& element, float rate) {
    Draft draft;
    draft.armature.name = element.text("name");
    draft.armature.rate = rate;
    // The name and the rate are set outside of this, so those of included files have no effect.
    readContent(element, draft);
    return std::make_shared<ArmatureData>(std::move(draft.armature));
}

}  // namespace

std::shared_ptr<const ArmatureFile> readArmatureFile(const std::string& file) {
    TiXmlDocument document(file);
    parseXml(document, FileUtils::instance().readFile(file), TIXML_ENCODING_UTF8);
    if (document.Error()) return nullptr;
    const TiXmlElement* root = document.RootElement();
    if (!root || root->ValueStr() != "armatures") {
        reportBroken(file + ": no armature file");
        return nullptr;
    }
    auto result = std::make_shared<ArmatureFile>();
    const Element top{file, *root};
    const float rate = top.number("rate", 60);
    // Sheets are taken from this file's top element only, not from included files.
    top.forEach("sheet", [&](const Element& sheet) {
        result->sheets.push_back({sheet.text("list"), sheet.text("picture")});
    });
    top.forEach("armature",
                [&](const Element& armature) { result->armatures.push_back(readArmature(armature, rate)); });
    return result;
}

}  // namespace engine
