/*
 * Builds the text panel of a tutorial step. The type picks the picture, and a rich label is laid
 * on it whose wrap width depends on the panel and whose place also depends on the length of the
 * text key. The label becomes a child of the panel, which is returned with the width of its text
 * part.
 */
#include "battle/world/guide/GuideTips.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

namespace {

// The other panels show the teacher beside the text.
constexpr int kPlainPanel = 2;
// Compared with the length of the key, not of the localized text: 39 characters are centred, 40
// are aligned to the start.
constexpr std::size_t kLongestCentredKey = 39;

}  // namespace

std::string GuideTips::_getTipsBgFileNameByType(int type) {
    constexpr std::array kFiles{"UI/GuideUI/Teach_Teach6a.png", "UI/GuideUI/Teach_Teach6.png",
                                "UI/GuideUI/Teach_Teach6b.png"};
    return type >= 0 && type < std::ssize(kFiles) ? kFiles[type] : "";
}

GuideTips GuideTips::create(const std::string& textKey, int type) {
    const std::string file = _getTipsBgFileNameByType(type);
    Sprite* panel = Sprite::create();
    // A type outside the table, such as -1 or 3, gets the plain picture and the plain layout.
    panel->setPicture(file.empty() ? _getTipsBgFileNameByType(kPlainPanel) : file);
    panel->setAnchorPoint({0.5f, 0});
    const Size size = panel->getContentSize();
    const bool isPlain = type == kPlainPanel || file.empty();
    // With a teacher, a panel 600 wide leaves 390 for the text part, and the label wraps at 320.
    const float width = isPlain ? size.width : size.width * 0.65f;

    auto* label = OrvantaRichLabel::create(localized(textKey), TTFLabelHelper::getFontname(), 25, width - 70);
    if (textKey.size() <= kLongestCentredKey) {
        label->setAnchorPoint({0.5f, 0.5f});
        label->setPosition(width * 0.5f, size.height * 0.5f);
    } else {
        label->setAlignmentH(TextAlign::start);
        label->setAnchorPoint({0, 0.5f});
        label->setPosition(isPlain ? Vec2(40, size.height * 0.5f)
                                   : Vec2(width / 3 + 110, size.height * 0.5f - 15));
    }
    label->setDefaultFontColor({255, 255, 255});
    label->setDefaultOutLineColor({0, 0, 0});
    label->setDefaultOutLineSize(2);
    label->refresh();
    panel->addChild(label);
    return {panel, width};
}

}  // namespace Orvanta
