/*
 * Builds one list row for an advance level from a layout file and hands it to the caller, or null
 * when the layout doesn't load as a LayoutPanel. A level without a description shows four gains;
 * one with a description shows that text instead, and the row is resized to fit it. Levels above
 * the reached one are greyed in two ways, since the rich label takes its colour from markup and
 * the plain labels from a setter.
 */
#include "features/companions/souls/ui/createAdvanceRow.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/ListRows.h"
#include "engine/text/Label.h"
#include "engine/ui/LayoutPanel.h"
#include "record/types/SoulCfg.h"

namespace Orvanta {

namespace {

// The same grey as kGrey, in the form the rich label reads; change both together or the row shows
// two greys.
constexpr char kGreyMarkup[] = "[F_fontColor=166#166#166]";
const Color4B kGrey{166, 166, 166, 255};

std::string describeGain(const char* nameKey, int gain) {
    return localized(nameKey) + "+" + std::to_string(gain);
}

// The row grows with a text of several lines.
void showDescription(Widget& row, OrvantaRichLabel& label, Node& levelLabel, const std::string& text) {
    const Size size = row.getContentSize();
    // Measured before the new text is set, because the growth is the difference between the two
    // heights.
    const float heightBefore = label.getContentSize().height;
    // Lines may run from the label's left position to the row's right edge: a row 400 wide with
    // the label at 100 leaves 300. The large height leaves the number of lines practically open.
    label.setMaxLineSize({size.width - label.getPositionX(), 9999});
    label.setString(text);
    const float growth = std::trunc(label.getContentSize().height - heightBefore);
    row.setContentSize({size.width, size.height + growth});
    // The row is resized in any case, but the labels move only when the growth exceeds the old
    // height. From 24 to 48 the growth is 24 and they stay; from 24 to 72 it is 48, so the text
    // moves by 24 and the level label by 48.
    if (growth <= heightBefore) return;
    label.setPositionY(label.getPositionY() + growth / 2);
    levelLabel.setPositionY(levelLabel.getPositionY() + growth);
}

}  // namespace

Widget* createAdvanceRow(const SoulAdvanceLevelCfg& cfg, int reachedLevel) {
    auto* row = dynamic_cast<LayoutPanel*>(loadListRow("UI/Soul/SoulAdvanceAttrNode.csb", "root-layout"));
    if (!row) return nullptr;
    const ChildBinder children(row);
    // The level just reached counts: with reachedLevel 3, rows 1 to 3 are in colour and row 4 is
    // grey.
    const bool isReached = reachedLevel >= cfg.quality;
    const std::string look = isReached ? "" : kGreyMarkup;
    if (!isReached)
        for (const char* name : {"level-label", "def-label", "hp-label", "skill-label"})
            children.g<Label*>(name)->setTextColor(kGrey);
    showText("level-label", localized("id_%djie", cfg.quality) + ":")(children);
    if (cfg.buffDes.empty()) {
        bindChildren(row, {
                              showText("atk-richlabel", look + describeGain("AtkS", cfg.atk)),
                              showText("def-label", describeGain("DefS", cfg.def)),
                              showText("hp-label", describeGain("HpS", cfg.hp)),
                              showText("skill-label", describeGain("SkillS", cfg.skill)),
                          });
    } else {
        showDescription(*row, *children.g<OrvantaRichLabel*>("atk-richlabel"),
                        *children.g<Node*>("level-label"), look + localized(cfg.buffDes));
    }
    // Even levels lose the layout's background and odd ones keep it, which stripes the list.
    if (cfg.quality % 2 == 0) row->setBackgroundColor(std::nullopt);
    return row;
}

}  // namespace Orvanta
