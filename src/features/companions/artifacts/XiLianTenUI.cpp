/*
 * Lets the player tick one property of a slot and pay gold for ten rolls of it. The window closes
 * when the request is sent, and the reply opens the results window, passing on the callback that
 * commits a pick. That callback must be set before the player rolls, since it is copied at that
 * moment.
 */
#include "features/companions/artifacts/XiLianTenUI.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/CheckBox.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/artifacts/PropertyRows.h"
#include "features/companions/artifacts/XiLianTenResultUI.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordViews.h"
#include "server/functions/WebServersCompanions.h"

namespace Orvanta {
namespace {

const FollowsRecord<XiLianTenUI> kFollows(&XiLianTenUI::refreshPropNode);

}  // namespace

bool XiLianTenUI::init(int artifactIndex, int slotIndex) {
    // Kept in a member so that the button, the gold check and the payment use one price.
    m_price = getWholeParam("shenqiBaptizeTenPrice", 100);
    if (!initForSlot(
            "UI/ShenqiUI/xilianTenLayer.csb", {artifactIndex, slotIndex},
            {pricedButton("xlTenBtn", {"id_xlTen", "UI/Common/UI_Money2.png", m_price}, [this] { roll(); })}))
        return false;
    // Boxes are added in the order of kSlotProperties, so the ticked index is the property itself:
    // "checkBox3" is 2, life.
    for (std::size_t number = 1; number <= kSlotProperties.size(); ++number)
        m_properties.add(ChildBinder(m_rootNode).g<CheckBox*>("checkBox" + std::to_string(number)));
    refreshPropNode();
    return true;
}

void XiLianTenUI::refreshPropNode() {
    showPropRows(m_rootNode, m_place.read());
}

void XiLianTenUI::roll() {
    if (!isOnTop()) return;
    if (!m_properties.getTicked()) return showNotice(localized("id_no_xlProp"));
    if (!checkGold(m_price)) return;
    // This window is gone by the time of the reply.
    const int property = *m_properties.getTicked();
    // Place, property and callback are copied, because nothing may be read from the window later.
    const auto showResults = [place = m_place, property, pick = m_pickCallback](
                                 bool isOk, const std::vector<float>& shares) {
        if (!isOk) return;
        if (auto* results =
                showWindow(XiLianTenResultUI::create(place.artifact, place.slot, property, shares)))
            results->m_pickCallback = pick;
    };
    popWindow();
    WebServersCompanions::xilianShenqiTen(m_place.artifact, m_place.slot, property,
                                          afterPaying(m_price, CoinType::Gold, showResults));
}

}  // namespace Orvanta
