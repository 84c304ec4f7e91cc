/*
 * Shows one character with its portrait, skills and fragments, and lets the player recruit it or
 * try it out. Each refresh and each tap looks the entry up again, so they work with the current
 * record and not with a kept copy. The recruit button either sends the request or, when fragments
 * are short, offers the window of their sources. A successful request leads to onRecruited, which
 * swaps this window for the unlock popup. The source set by setFromUI decides whether links can be
 * followed and how.
 */
#include "features/characters/collection/CharRecruitInfoUI.h"

#include "app/Navigation.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "features/characters/WhereToGet.h"
#include "features/characters/collection/EntPortrait.h"
#include "features/characters/collection/FragmentSteps.h"
#include "features/characters/collection/ShownSkills.h"
#include "features/characters/popups/UnlockRoleEffectUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "record/OwnedEntities.h"
#include "record/types/CharacterData.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"

namespace Orvanta {

namespace {

// Sources missing here have no town window to return to. TeamRaid is missing too, but has its own
// navigation.
const std::map<UnlockFromUI, std::string> kTownWindows{
    {UnlockFromUI::EquipLayer, "EquipLayer"},         {UnlockFromUI::PolicyLayer, "PolicyLayer"},
    {UnlockFromUI::TowerPreUI, "TowerPreUI"},         {UnlockFromUI::StudyRoomMainUI, "StudyRoomMainUI"},
    {UnlockFromUI::SkillUpgradeUI, "SkillUpgradeUI"}, {UnlockFromUI::WorldBossUI, "WorldBossUI"},
};

}  // namespace

bool CharRecruitInfoUI::init(const std::string& characterId) {
    // Must be stored before refreshUI, which finds the entry by it.
    m_characterId = characterId;
    if (!initWithLayout("UI/TeamUI/CharRecruitInfoLayer.csb",
                        {bind("info-up-bwl", m_upBtn), onTap("close-btn", [this] { closeIfOnTop(); }),
                         onTap("info-up-bwl", [this] { onInfoUpBtnClicked(); }),
                         onTap("demo-btn", [this] { onDemoBtnClicked(); })}))
        return false;
    refreshUI();
    return true;
}

void CharRecruitInfoUI::refreshUI() {
    using Color = ButtonWithLabel::ColorType;
    const EntBagInfoViewData view = getEntry().getInfoViewData();
    showEntPortrait(*m_rootNode, view);
    if (view.m_charInfo) showSkillCells(*m_rootNode, *view.m_charInfo);
    const int needed = view.getFragmentsForNextStep();
    // Red means that the next step can be paid: with 10 needed, 10 owned gives red and 9 gives
    // gray. A need of 0 stays gray however many are owned.
    m_upBtn->setColorType(needed >= 1 && view.m_fragmentOwned >= needed ? Color::red : Color::gray);
    m_upBtn->setBtnLabelString(localized(view.m_owned ? "Upgrade" : "Recruit"));
}

void CharRecruitInfoUI::onInfoUpBtnClicked() {
    const EntBagData entry = getEntry();
    const EntBagInfoViewData view = entry.getInfoViewData();
    // Goes on only for a character that is not owned and has a positive price in fragments.
    if (view.m_owned || view.m_fragmentNeeded <= 0) return;
    if (view.m_fragmentOwned < view.m_fragmentNeeded)
        return showWhereToGet(view.m_fragmentId, view.m_fragmentNeeded);
    if (!view.m_charInfo) return;
    // The callback holds a reference, so the window still exists when the answer comes, even if it
    // was closed meanwhile.
    requestRecruit(entry, [self = RefPtr<CharRecruitInfoUI>(this)](bool success) {
        if (success) self->onRecruited();
    });
}

void CharRecruitInfoUI::onDemoBtnClicked() {
    // Keeps the window, and with it the id passed below, alive until the call returns, whatever
    // that call closes.
    const RefPtr<CharRecruitInfoUI> held(this);
    tryCharacterOut(m_characterId, m_source);
}

EntBagData CharRecruitInfoUI::getEntry() const {
    return EntBagData::find(ItemType::PlayRole, m_characterId);
}

// Only from where the player can come back.
void CharRecruitInfoUI::showWhereToGet(const std::string& fragmentId, int count) {
    if (!kTownWindows.contains(m_source) && m_source != UnlockFromUI::TeamRaid) {
        showNotice(localized("id_notenought_fragment"));
        return;
    }
    showWindow(createWhereToGet(
        {fragmentId, count}, m_parentGuideHelper,
        [self = RefPtr<CharRecruitInfoUI>(this)](const std::string& target) { self->followLink(target); }));
}

// The window of the links has closed itself by now.
void CharRecruitInfoUI::followLink(const std::string& target) {
    // If another window has come on top, the pops below would hit the wrong one.
    if (!isOnTop()) return;
    const std::string opener = getUnlockFromUIName(m_source);
    if (target != kRandomShopLink) {
        // The first pop removes this window, the second the one beneath it. The shop link skips
        // both, as it leaves the windows open.
        popWindowAtOnce();
        popWindowAtOnce();
        MainTownSceneRestoreUIStack::getInstance()->storeUI(opener);
    }
    const auto navigate =
        m_source == UnlockFromUI::TeamRaid ? navigationFromTeamRaidTo : navigationFromMainTo;
    navigate(target, "CharRecruitInfoUI:" + opener);
}

void CharRecruitInfoUI::onRecruited() {
    const CharacterData* character = findOwnedCharacter(m_characterId);
    // Success without the character in the record only redraws; neither the callback nor the guide
    // step follows.
    if (!character) return refreshUI();
    // Told before the popup is made, so the listener learns of the recruit even when no popup can
    // be created.
    if (m_recruitedCallback) m_recruitedCallback(character->m_saveInstanceId);
    UnlockRoleEffectUI* popup = UnlockRoleEffectUI::create(character);
    if (!popup) return refreshUI();
    // Only the top window can be exchanged for the popup. Under another window, this one closes
    // and the popup is shown separately.
    if (isOnTop()) {
        changeModuleUI(popup);
        popup->attachToGuideParent(m_parentGuideHelper);
    } else {
        closeWindow();
        showGrowthResult(popup, m_parentGuideHelper);
    }
    finishGuideStep();
}

std::string getUnlockFromUIName(UnlockFromUI source) {
    const std::string* name = findRecord(kTownWindows, source);
    return name ? *name : "unset";
}

}  // namespace Orvanta
