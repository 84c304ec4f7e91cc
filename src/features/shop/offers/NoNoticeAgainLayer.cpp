#include "features/shop/offers/NoNoticeAgainLayer.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/CheckBox.h"
#include "features/shop/offers/NoNoticeAgainModel.h"

namespace Orvanta {

bool NoNoticeAgainLayer::init(const std::string& key) {
    CheckBox* noMore = nullptr;
    ButtonWithLabel* confirmBtn = nullptr;
    OrvantaRichLabel* tip = nullptr;
    const bool isBuilt = initWithLayout("UI/ReverseLinkRes/ConfirmReinforeLayer.csb",
                                        {
                                            bind("no-notice-checkbox", noMore),
                                            bind("confirmBtn", confirmBtn),
                                            bind("tipLabel", tip),
                                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                                            onTap("confirmBtn", [this] { confirm(); }),
                                        });
    if (!isBuilt) return false;
    tip->setMaxLineSize({350, 9999});
    tip->setAlignmentH(TextAlign::center);
    tip->setAlignmentV(TextAlign::center);
    tip->refresh();
    confirmBtn->setBtnLabelString(localized("Confirm"));
    noMore->setSelected(!NoNoticeAgainModel::getInstance()->isNotice(key));
    noMore->addEventListener([key](Ref*, CheckBox::EventType event) {
        NoNoticeAgainModel::getInstance()->setNotice(key, event == CheckBox::EventType::unselected);
    });
    return true;
}

void NoNoticeAgainLayer::confirm() {
    if (!isOnTop()) return;
    closeWindow();
    if (m_confirmCallback) m_confirmCallback();
}

}  // namespace Orvanta
