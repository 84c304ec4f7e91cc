#include <tinyxml.h>

#include <regex>

#include "config/LocaleManager.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/armature/ArmatureData.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/base/Log.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/Texture.h"
#include "engine/ui/Button.h"
#include "testing/package/PackageCheck.h"
#include "testing/package/TableCells.h"

using namespace engine;

namespace {

// Builds each armature and shows every movement's first pose.
void readArmatures(const std::string& file, const TiXmlElement& top) {
    if (!ArmatureDataManager::instance().addFile(file)) return log("no readable armature file");
    for (const TiXmlElement* one = top.FirstChildElement("armature"); one;
         one = one->NextSiblingElement("armature")) {
        Armature* armature = Armature::create(one->Attribute("name") ? one->Attribute("name") : "");
        if (!armature) continue;
        int movements = 0;
        for (const TiXmlElement* move = one->FirstChildElement("move"); move;
             move = move->NextSiblingElement("move"))
            armature->getAnimation()->playWithIndex(movements++);
    }
}

bool isTapped(const Node& node) {
    const auto* button = dynamic_cast<const Button*>(&node);
    return button && button->isVisible() && button->isTouchEnabled();
}

Vec2 middleOf(const Node& node) {
    const Rect box = node.getBoundingBox();
    return {box.getMidX(), box.getMidY()};
}

// A button whose middle lies under another one can't be tapped. Those that take turns share their place.
void checkButtons(const Node& parent) {
    const auto& children = parent.getChildren();
    for (auto below = children.begin(); below != children.end(); ++below) {
        for (auto above = std::next(below); above != children.end() && isTapped(**below); ++above) {
            const Vec2 middle = middleOf(**below);
            const bool isCovered = (*above)->getBoundingBox().containsPoint(middle);
            if (isTapped(**above) && isCovered && middle.distance(middleOf(**above)) > 1)
                log((*above)->getName() + " covers " + (*below)->getName());
        }
        checkButtons(**below);
    }
}

// The words that an element shows: a caption, or a label's text. Its other attributes have a "=".
std::string captionOf(const Orvanta::TableCell& cell) {
    static const std::regex kWords("(?:text=\")?([^=\"]*[A-Za-z]{2}[^=\"]*)(?:\".*)?");
    std::smatch words;
    return cell.attribute == "custom" && std::regex_match(cell.text, words, kWords) ? words.str(1) : "";
}

void checkTexts(const std::string& file) {
    static const std::regex kKey("\\bid_\\w+");
    // Shows what labels can do, in words of its own.
    const bool isDemo = file.starts_with("UI/Demo/");
    Orvanta::visitCells(file, [&](const Orvanta::TableCell& cell) {
        const std::string place = file + ":" + std::to_string(cell.line) + ": ";
        for (std::sregex_iterator key(cell.text.begin(), cell.text.end(), kKey), end; key != end; ++key)
            if (Orvanta::localized(key->str()) == key->str()) log(place + "no text \"" + key->str() + '"');
        const std::string caption = isDemo ? "" : captionOf(cell);
        if (!caption.empty() && !caption.starts_with("id_") && Orvanta::localized(caption) == caption)
            log(place + "no Chinese text for \"" + caption + '"');
    });
}

// Layouts and armatures share their endings.
void readTree(const std::string& file) {
    TiXmlDocument document;
    document.Parse(FileUtils::instance().readFile(file).c_str(), nullptr, TIXML_ENCODING_UTF8);
    const TiXmlElement* top = document.RootElement();
    if (top && top->ValueStr() == "armatures") return readArmatures(file, *top);
    const std::vector<std::string> faults = layout_loader::check(file);
    for (const std::string& fault : faults) log(fault);
    checkTexts(file);
    if (!faults.empty()) return;
    if (Node* root = layout_loader::load(file)) checkButtons(*root);
}

void readSheet(const std::string& file, const ValueMap& list) {
    if (!SpriteFrameCache::instance().addSheet(file)) return;
    for (const auto& [name, place] : list.at("frames").asMap()) {
        const SpriteFrame* frame = SpriteFrameCache::instance().getFrame(name);
        const Size size = frame ? frame->getTexture()->getContentSize() : Size();
        if (frame && (frame->getRect().getMaxX() > size.width || frame->getRect().getMaxY() > size.height))
            log("frame " + name + " lies outside the picture");
    }
}

void readPropertyList(const std::string& file) {
    const ValueMap list = FileUtils::instance().readValueMap(file);
    if (list.contains("frames"))
        readSheet(file, list);
    else
        ParticleSystem::create(file);
}

const PackageCheck kScenes[] = {
    {"*.csb", readTree}, {"*.ExportJson", readTree}, {"*.plist", readPropertyList}};

}  // namespace
