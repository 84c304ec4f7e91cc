/*
 * Lets the player choose how many of the current soul's decompose item to break down, previews
 * what that may yield, and sends the request. The counter holds the chosen number that the
 * preview, the button and the request read. A change of its value calls back into the button and
 * the yields, while refreshSrcIcon sets its range from the owned amount. A tap on the button opens
 * a confirmation first; the request leaves from that notice's confirm callback.
 */
#include "features/companions/souls/ui/SoulDecomposeTabController.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/companions/souls/ui/SoulMainUI.h"
#include "features/companions/souls/ui/SoulSetNumNode.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"

namespace Orvanta {

namespace {

// The upper bound when the soul has no item record, and the value handed to getWholeParam beside
// the parameter's name.
constexpr int kUsualMost = 100;
constexpr float kBoxDistance = 107;
constexpr float kBoxScale = 80.0f / 107;

}  // namespace

void SoulDecomposeTabController::onStartup() {
    bindChildren(&m_content,
                 {
                     bind("decompose-ib", m_sourceBox),
                     bind("setNum", m_counter),
                     bind("must-node", m_certainRow),
                     bind("maybe-node", m_possibleRow),
                     labelledButton("de-bwl", m_button, "Breakdown", [this] { onDeBtnClicked(); }),
                 });
    // The counter calls this only when the clamped value differs from the one before. A new soul
    // with the same count triggers nothing here, so refreshUI also refreshes both parts itself.
    m_counter->m_changedCallback = [this] {
        refreshBtn();
        refreshDstIcon();
    };
}

void SoulDecomposeTabController::onChangeSoul() {
    // The former soul's range still applies here. If its maximum was 0 the value stays 0, until
    // refreshSrcIcon sets the new range and lifts it to 1 where the item is owned.
    m_counter->setValue(1);
}

void SoulDecomposeTabController::refreshUI() {
    // Goes first, since setting the range may change the count that the yields and the button
    // read.
    refreshSrcIcon();
    refreshDstIcon();
    refreshBtn();
}

void SoulDecomposeTabController::refreshSrcIcon() {
    const ItemDataInfo* source = findSource();
    if (!source) return;
    showItemLook(*m_sourceBox, *source);
    m_sourceBox->setNameLabelToRight();
    bindChildren(&m_content, {showText("have-richlabel",
                                       localized("id_wh_have_%d", countOwnedMaterial(source->ItemID)))});
    // With none owned the maximum is 0 and wins over the minimum of 1, so the value drops to 0 and
    // refreshBtn makes the button unavailable.
    m_counter->setRange(1, _getMaxValue());
}

void SoulDecomposeTabController::refreshDstIcon() {
    const auto forecast =
        SoulMgr::getInstance()->calcDecomposeDopeOutResult(getCurSoulId(), m_counter->getValue());
    showYields(*m_certainRow, forecast.certain);
    showYields(*m_possibleRow, forecast.possible);
}

void SoulDecomposeTabController::refreshBtn() {
    if (const ItemDataInfo* source = findSource())
        m_button->setAvailable(countOwnedMaterial(source->ItemID) >= 1 && m_counter->getValue() >= 1);
}

ItemBoxWithText* SoulDecomposeTabController::createItemBox(const Ingredient& yield) {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return nullptr;
    if (const ItemDataInfo* item = findItemRecord(yield.id)) showItemLook(*box, *item);
    box->setScale(kBoxScale);
    return box;
}

void SoulDecomposeTabController::onDeBtnClicked() {
    const ItemDataInfo* source = findSource();
    // Ignored while another window lies on top.
    if (!source || !m_window.isOnTop()) return;
    // The font colour tag applies to what follows it, so for a count of 5 the question ends in a
    // red x5.
    const std::string question = "[]" + localized("id_soul_decompose_ask_%s", localized(source->ItemName)) +
                                 "[fontColor=255#0#0]x" + std::to_string(m_counter->getValue());
    // The window keeps this controller alive.
    if (ConfirmNoticeLayer* notice = showWindow(ConfirmNoticeLayer::create(question)))
        notice->m_confirmCallback = [this, window = RefPtr(&m_window)] { _reqDecompose(); };
}

const ItemDataInfo* SoulDecomposeTabController::findSource() const {
    return findItemRecord(SoulMgr::getInstance()->getDecomposeId(getCurSoulId()));
}

int SoulDecomposeTabController::_getMaxValue() const {
    const ItemDataInfo* source = findSource();
    if (!source) return kUsualMost;
    // With 250 owned and a limit of 100 this gives 100, with 30 owned 30, and with none owned 0.
    return std::min(countOwnedMaterial(source->ItemID), getWholeParam("soulDecomposeMaxValue", kUsualMost));
}

void SoulDecomposeTabController::showYields(Node& row, const std::vector<Ingredient>& yields) {
    row.removeAllChildren();
    // Centres the boxes around the row's origin: three stand at -107, 0 and 107, two at -53.5 and
    // 53.5. The signed std::ssize keeps the subtraction from wrapping round for an empty list.
    float x = -kBoxDistance / 2 * static_cast<float>(std::ssize(yields) - 1);
    for (const Ingredient& yield : yields) {
        if (ItemBoxWithText* box = createItemBox(yield)) {
            box->setPositionX(x);
            row.addChild(box);
        }
        // Advances even when a box could not be made, so the others keep their places.
        x += kBoxDistance;
    }
}

void SoulDecomposeTabController::_reqDecompose() {
    // The counter is read at confirmation, and a value of 0 sends nothing.
    if (m_counter->getValue() > 0)
        SoulMgr::getInstance()->reqDecompose(getCurSoulId(), m_counter->getValue());
}

}  // namespace Orvanta
