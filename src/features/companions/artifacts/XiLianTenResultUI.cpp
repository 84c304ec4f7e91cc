/*
 * Plays out a list of rolled shares on a timer, one row per tick, and shows the buttons once all
 * rows are there. The first button changes its label and colour with the tick: it either hands the
 * chosen share to m_pickCallback or just closes. Rolling again sends a new request and feeds the
 * reply into the same window through refreshInfoShow(), which starts the reveal over.
 */
#include "features/companions/artifacts/XiLianTenResultUI.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/layout/StandIns.h"
#include "core/lists/ListRows.h"
#include "engine/actions/Actions.h"
#include "engine/text/TextNode.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/artifacts/PropertyRows.h"
#include "features/equipment/WindowParts.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordViews.h"
#include "server/functions/WebServersCompanions.h"

namespace Orvanta {

namespace {

using ColorType = ButtonWithLabel::ColorType;

// Nor could anybody see these results again.
const FollowsRecord<XiLianTenResultUI> kStays([](XiLianTenResultUI&) {});

constexpr char kReveal[] = "reveal";
constexpr float kStepSeconds = 0.2f;
constexpr Size kRowSize{180, 50};

}  // namespace

bool XiLianTenResultUI::init(int artifactIndex, int slotIndex, int property,
                             const std::vector<float>& shares) {
    m_property = property;
    const Price price{"id_con_xl", "UI/Common/UI_Money2.png", getWholeParam("xlTenCost", 50),
                      ColorType::blue};
    if (!initForSlot("UI/ShenqiUI/xilianTenResultLayer.csb", {artifactIndex, slotIndex},
                     {
                         bind("listView", m_list),
                         bind("continueBtn", m_continueBtn),
                         labelledButton(
                             "doBtn", m_doBtn, "giveUp", [this] { act(); }, ColorType::blue),
                         pricedButton("continueBtn", price, [this] { rollAgain(); }),
                     }))
        return false;
    // The slot's present value stands above the rolls for comparison.
    setPropNodeUI(ChildBinder(m_rootNode).g<Node*>("choosePropNode"), property, m_place.read());
    m_list->setSwallowTouches(false);
    // Set before the first refreshInfoShow(), so that a tap on any row updates the button.
    m_rows.m_changedCallback = [this] { showAction(); };
    refreshInfoShow(shares);
    return true;
}

void XiLianTenResultUI::refreshInfoShow(const std::vector<float>& shares) {
    m_shares = shares;
    // The first of equal shares is marked: 0.3, 0.7, 0.7 gives row 1.
    if (const auto best = std::ranges::max_element(m_shares); best != m_shares.end() && *best > 0)
        m_bestRow = static_cast<int>(best - m_shares.begin());
    showButtons(false);
    // m_rows holds plain pointers to the check boxes, so it lets go of them before the list
    // removes their rows.
    m_rows.clear();
    m_list->removeAllItems();
    // Clearing the choice doesn't call m_changedCallback, so the button is reset by hand.
    showAction();
    schedule([this](float dt) { _updateListView(dt); }, kStepSeconds, kReveal);
}

void XiLianTenResultUI::_updateListView(float) {
    // The number of rows added so far is also the index of the next. Counting again afterwards
    // ends the timer in the tick that adds the last row: ten shares take ten ticks, about two
    // seconds. An empty list ends at the first tick.
    if (m_rows.getCount() < std::ssize(m_shares)) addRow(m_rows.getCount());
    if (m_rows.getCount() < std::ssize(m_shares)) return;
    unschedule(kReveal);
    showButtons(true);
}

void XiLianTenResultUI::addRow(int index) {
    Node* row = loadPart("UI/ShenqiUI/xilianResultNode.csb");
    const ChildBinder children(row);
    const int maximum = m_place.read().*kSlotProperties.at(m_property).maximum;
    showPropText(children.g<TextNode*>("resultLabel"), m_property, maximum, m_shares[index]);
    children.g<Node*>("bestSpr")->setVisible(index == m_bestRow);
    m_rows.add(children.g<CheckBox*>("checkBox"));

    row->setPosition(50, 0);
    // The slide lasts as long as one tick, so a row comes to rest about when the next appears.
    row->runAction(actions::moveTo(kStepSeconds, {0, 0}));
    Widget* cell = createListCell(row, kRowSize);
    m_list->pushBackCustomItem(cell);
    m_list->scrollToBottom(kStepSeconds, false);
}

void XiLianTenResultUI::showButtons(bool isShown) {
    m_doBtn->setVisible(isShown);
    m_continueBtn->setVisible(isShown);
}

void XiLianTenResultUI::showAction() {
    const bool takes = m_rows.getTicked().has_value();
    m_doBtn->setBtnLabelString(localized(takes ? "id_xlReplace" : "giveUp"));
    m_doBtn->setColorType(takes ? ColorType::gold : ColorType::blue);
}

void XiLianTenResultUI::act() {
    if (!isOnTop()) return;
    if (const std::optional<int> row = m_rows.getTicked()) {
        // Without a callback a ticked row can't be committed, and the window stays open.
        if (!m_pickCallback) return;
        m_pickCallback(m_property, m_shares[*row]);
    }
    closeWindow();
}

void XiLianTenResultUI::rollAgain() {
    if (!isOnTop()) return;
    // The reference keeps the window alive until the reply; a failed roll leaves the old results
    // in place.
    const auto show = [window = RefPtr(this)](bool isOk, const std::vector<float>& shares) {
        if (isOk) window->refreshInfoShow(shares);
    };
    WebServersCompanions::xilianShenqiTen(m_place.artifact, m_place.slot, m_property,
                                          afterPaying(getWholeParam("xlTenCost", 50), CoinType::Gold, show));
}

}  // namespace Orvanta
