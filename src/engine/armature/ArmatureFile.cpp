#include "engine/armature/ArmatureFile.h"

#include <tinyxml.h>

#include "engine/armature/ArmatureData.h"
#include "engine/base/Missing.h"
#include "engine/io/FileUtils.h"

namespace engine {
namespace {

constexpr float kDegree = 3.14159265358979f / 180;

// One element of the file that is being read.
struct Element {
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
        float value = missing;
        if (xml.QueryFloatAttribute(name, &value) == TIXML_WRONG_TYPE || !std::isfinite(value)) {
            complain(std::string("no number: ") + name);
            return missing;
        }
        return value;
    }
    int whole(const char* name, int missing) const {
        return static_cast<int>(number(name, static_cast<float>(missing)));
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

void readBone(const Element& element, ArmatureData& armature) {
    BoneInfo bone{element.text("name"), element.text("parent")};
    readTransform(element, bone.rest);
    if (!bone.parent.empty() && findBone(armature, bone.parent) == armature.bones.size()) {
        element.complain("no bone before this one is called " + bone.parent);
        bone.parent.clear();
    }
    element.forEach("skin", [&](const Element& skin) {
        DisplayData display{skin.text("src")};
        readTransform(skin, display.transform);
        display.anchor = Vec2(skin.number("ax", display.anchor.x), skin.number("ay", display.anchor.y));
        bone.displays.push_back(std::move(display));
    });
    armature.bones.push_back(std::move(bone));
}

void readTrack(const Element& element, const ArmatureData& armature, MovementData& movement) {
    Track track{findBone(armature, element.text("bone"))};
    if (track.bone == armature.bones.size()) return element.complain("no such bone: " + element.text("bone"));
    KeyFrame key;
    element.forEach("key", [&](const Element& next) {
        key.at = next.whole("at", key.at);
        readTransform(next, key.offset);
        readColor(next, key.color);
        key.display = next.whole("show", key.display);
        track.keys.push_back(key);
    });
    std::stable_sort(track.keys.begin(), track.keys.end(),
                     [](const KeyFrame& a, const KeyFrame& b) { return a.at < b.at; });
    if (!track.keys.empty()) movement.tracks.push_back(std::move(track));
}

void readMovement(const Element& element, ArmatureData& armature) {
    MovementData movement{element.text("name")};
    movement.frames = std::max(element.whole("frames", 1), 1);
    movement.loop = element.whole("loop", 0) != 0;
    movement.speed = element.number("speed", 1);
    element.forEach("track", [&](const Element& track) { readTrack(track, armature, movement); });
    element.forEach("event", [&](const Element& event) {
        movement.events.push_back({std::clamp(event.whole("at", 0), 0, movement.frames), event.text("name")});
    });
    std::stable_sort(movement.events.begin(), movement.events.end(),
                     [](const MovementEvent& a, const MovementEvent& b) { return a.at < b.at; });
    armature.movements.push_back(std::move(movement));
}

std::shared_ptr<const ArmatureData> readArmature(const Element& element, float rate) {
    auto armature = std::make_shared<ArmatureData>();
    armature->name = element.text("name");
    armature->rate = rate;
    element.forEach("bone", [&](const Element& bone) { readBone(bone, *armature); });
    element.forEach("move", [&](const Element& movement) { readMovement(movement, *armature); });
    return armature;
}

}  // namespace

std::shared_ptr<const ArmatureFile> readArmatureFile(const std::string& file) {
    const std::string text = FileUtils::instance().readFile(file);
    TiXmlDocument document;
    document.Parse(text.c_str(), nullptr, TIXML_ENCODING_UTF8);
    const TiXmlElement* root = document.RootElement();
    if (text.empty() || document.Error() || !root || root->ValueStr() != "armatures") {
        reportMissing(file + ":" + std::to_string(document.ErrorRow()) + ": no armature file" +
            (document.Error() ? std::string(", ") + document.ErrorDesc() : ""));
        return nullptr;
    }
    auto result = std::make_shared<ArmatureFile>();
    const Element top{file, *root};
    const float rate = top.number("rate", 60);
    top.forEach("sheet", [&](const Element& sheet) {
        result->sheets.push_back({sheet.text("list"), sheet.text("picture")});
    });
    top.forEach("armature",
                [&](const Element& armature) { result->armatures.push_back(readArmature(armature, rate)); });
    return result;
}

}  // namespace engine
