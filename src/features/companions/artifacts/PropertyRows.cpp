/*
 * Draws a slot's properties as rows of icon, text and bar. The call for a whole slot goes through
 * each property, picks its maximum and share from kSlotProperties, and hands them to the call that
 * fills one row. Text colour comes from the share alone, by way of its band.
 */
#include "features/companions/artifacts/PropertyRows.h"

#include "config/LocaleManager.h"
#include "core/labels/getRarityColor.h"
#include "core/layout/ChildBinder.h"
#include "engine/text/TextNode.h"
#include "engine/ui/LoadingBar.h"
#include "features/companions/artifacts/ArtifactRules.h"

namespace Orvanta {

namespace {

constexpr std::array kIcons{"UI/ShenqiUI/Sq_Icon_Gongji.png", "UI/ShenqiUI/Sq_Icon_Fangyu.png",
                            "UI/ShenqiUI/Sq_Icon_Shengming.png", "UI/ShenqiUI/Sq_Icon_Jineng.png"};

}  // namespace

Color4B getPropLabelColorByPerVal(float share) {
    // Bands count from 0 but colour levels from 1, so a share of 0.5, in band 2, takes the colour
    // of level 3.
    return Color4B(getLevelColor(getShareBand(share) + 1));
}

void showPropText(TextNode* label, int property, int maximum, float share) {
    if (!label) return;
    // Both numbers are cut, not rounded: a maximum of 25 at a share of 0.5 reads 12 and 50.
    label->setString(localized("id_shenqiProp" + std::to_string(property) + "_%d_%d",
                               Value(static_cast<float>(maximum) * share).asInt(),
                               Value(share * 100.0f).asInt()));
    label->setTextColor(getPropLabelColorByPerVal(share));
}

void setPropNodeUI(Node* row, int property, int maximum, float share) {
    const ChildBinder children(row);
    // An index outside 0 to 3 throws here.
    showPicture("iconSpr", kIcons.at(property))(children);
    showPropText(children.g<TextNode*>("propLabel"), property, maximum, share);
    if (auto* bar = children.g<LoadingBar*>("loadingBar")) bar->setPercent(share * 100);
}

void setPropNodeUI(Node* row, int property, const PropSlotData& slot) {
    const auto [maximum, share] = kSlotProperties.at(property);
    setPropNodeUI(row, property, slot.*maximum, slot.*share);
}

void showPropRows(Node* root, const PropSlotData& slot) {
    for (int property = 0; property < std::ssize(kSlotProperties); ++property)
        setPropNodeUI(ChildBinder(root).g<Node*>("propNode" + std::to_string(property + 1)), property, slot);
}

}  // namespace Orvanta
