#include "features/characters/collection/EntDetailPanel.h"

#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/showChild.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "features/characters/collection/EntBagData.h"
#include "features/characters/collection/EntPortrait.h"
#include "features/characters/collection/ShownSkills.h"
#include "features/characters/growth/CharFriendshipMgr.h"

namespace Orvanta {

namespace {

void showAction(const ChildBinder& children, const EntBagInfoViewData& view) {
    const bool isMaxed = view.m_owned && view.m_starLevel >= kMaxStarLevel;
    ButtonWithLabel& button = *children.g<ButtonWithLabel*>("info-up-bwl");
    button.setColorType(isMaxed ? ButtonWithLabel::ColorType::gray : ButtonWithLabel::ColorType::red);
    button.setTouchEnabled(!isMaxed);
    button.setBtnLabelString(localized(view.m_owned ? "UpgradeStar" : "Recruit"));
    if (isMaxed) children.g<OrvantaRichLabel*>("info-fragment-num-richlabel")->setString("MAX");
}

void showAidSkill(OrvantaRichLabel& label, const AidEntInfo* aid) {
    label.setVisible(aid != nullptr);
    if (!aid) return;
    const SkillCompositeInfo* skill = findSkill(aid->SkillId);
    label.setString("[fontColor=255#200#59]" + localized("Aid Skill:") + "[fontColor=255#120#0]" +
                    (skill ? localized(skill->title) : ""));
}

// Where there are no skills to show, the story ends with a saying and a name.
void showStoryEnd(const ChildBinder& children, const EntBagInfoViewData& view, bool isShown) {
    OrvantaRichLabel& saying = *children.g<OrvantaRichLabel*>("info-s-end-richlabel");
    Label& name = *children.g<Label*>("info-desc-name-label");
    saying.setVisible(isShown);
    name.setVisible(isShown);
    if (!isShown) return;
    saying.setString(localized(view.m_intro));
    name.setString("------" + localized(view.m_title));
}

}  // namespace

void showEntDetails(Node& window, const EntBagData& entry) {
    const ChildBinder children(&window);
    const EntBagInfoViewData view = entry.getInfoViewData();
    const AidEntInfo* aid = entry.getAidEntInfo();
    showEntPortrait(window, view);
    for (const char* name : {"add-power-richlabel", "c-add-power-richlabel"}) showChild(window, name, false);
    showAction(children, view);
    showAidSkill(*children.g<OrvantaRichLabel*>("aid-skill-richlabel"), aid);
    showStoryEnd(children, view, !aid && !view.m_charInfo);

    Node& skills = *children.g<Node*>("skills-node");
    skills.setVisible(view.m_charInfo != nullptr);
    if (view.m_charInfo) showSkillCells(skills, *view.m_charInfo);
    children.g<Node*>("friendship-btn")
        ->setVisible(view.m_charInfo &&
                     CharFriendshipMgr::getInstance()->getCharFriendShipInfo(entry.m_infoId));
}

}  // namespace Orvanta
