/*
 * Runs a panel that slides in beside the board and lists the pieces for one slot. Showing it fills
 * the list and moves the panel in; taps on an entry or a button leave through the handlers, and
 * the mark methods bring the outcome back into the list. m_isShown turns false as soon as a slide
 * out starts, while the panel itself stays visible until that slide ends.
 */
#include "features/policy/PolicySideList.h"

#include "battle/world/guide/GuideHelper.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/lists/FastListview.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/CharacterListNode.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

namespace {

constexpr float kSlideTime = 0.1f;
constexpr float kWidth = kDesignSize.width;

}  // namespace

PolicySideList::PolicySideList(Node& panel, Handlers handlers)
    : m_panel(panel), m_handlers(std::move(handlers)) {
    ButtonWithLabel* removeButton = nullptr;
    bindChildren(&panel, {
                             bind("listNode", m_list),
                             bind("closeBtnNode", m_closeButton),
                             bind("deleteBtnNode", removeButton),
                             onTap("closeBtnNode", m_handlers.close),
                             onTap("deleteBtnNode", m_handlers.remove),
                         });
    if (Node* confirmButton = panel.getChildByName("confirmBtn")) confirmButton->setVisible(false);
    m_closeButton->setBtnLabelString(localized("Close"));
    removeButton->setBtnLabelString(localized("Delete"));
    removeButton->setColorType(ButtonWithLabel::ColorType::red);
    panel.setLocalZOrder(11);
    panel.setVisible(false);
}

void PolicySideList::show(int pieceId, const CharacterData& character) {
    if (!std::exchange(m_isShown, true)) {
        m_panel.stopAllActions();
        m_panel.setVisible(true);
        // The slide starts at 1.25 widths and ends at 0.75. Older actions are stopped first,
        // because a slide out still under way would hide the panel at its end.
        m_panel.setPositionX(1.25f * kWidth);
        m_panel.runAction(actions::moveBy(kSlideTime, {-0.5f * kWidth, 0}));
    }
    fill(pieceId, character);
}

void PolicySideList::fill(int pieceId, const CharacterData& character) {
    m_list->setItemClickCallBack([this](int id, CharListItemNode*) { m_handlers.choose(id); });
    // Set before initList, so that it is in place whenever the list completes. The link goes in
    // behind the entries already there.
    m_list->m_completionCallback = [this] {
        Widget* link = createReverseEntHandbookListItem([this](Ref*) { m_handlers.openCollection(); });
        if (!link) return;
        m_list->getListView()->pushBackCustomItem(link);
    };
    m_list->initList(StageType::Normal, RoleType::Policy, UITypeName::Policy, pieceId, false, &character);
}

bool PolicySideList::leave() {
    // The exchange lets the sound play once per showing, and keeps a second slideOut from pushing
    // the panel another width away.
    if (!std::exchange(m_isShown, false)) return false;
    audio_utils::playUISound("windowHide");
    return true;
}

void PolicySideList::slideOut() {
    if (leave())
        m_panel.runAction(actions::sequence({actions::moveBy(kSlideTime, {kWidth, 0}), actions::hide()}));
}

void PolicySideList::hideAtOnce() {
    // The result is ignored: after slideOut the flag is already false, but the panel may still be
    // moving and has to vanish now.
    leave();
    m_panel.stopAllActions();
    m_panel.setVisible(false);
}

void PolicySideList::markChosen(int pieceId) {
    m_list->uncheckAllItemNode();
    // A negative id means an empty slot, so the check marks are cleared and no entry is looked up.
    // The equipped sign of the former piece stays until markOffBoard takes it away.
    CharListItemNode* entry = pieceId < 0 ? nullptr : m_list->getListItemByInstanceId(pieceId);
    if (!entry) return;
    entry->setIsChecked(true);
    entry->setItemEquiped(true);
}

void PolicySideList::markOffBoard(int pieceId) {
    if (CharListItemNode* entry = m_list->getListItemByInstanceId(pieceId)) entry->setItemEquiped(false);
}

void PolicySideList::registerEntries(GuideHelper& guide) const {
    guide.registerNodeToGuideMap(m_list->getFirstItem(), "guide_policyUIEnt1", "policyUIEnt1");
    guide.registerNodeToGuideMap(m_list->getSecondItem(), "guide_policyUIEnt2", "policyUIEnt2");
}

Node* PolicySideList::getCloseButton() const {
    return m_closeButton;
}

}  // namespace Orvanta
