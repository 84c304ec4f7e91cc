#include "modes/pve/study/QuickDoneConfirmLayer.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "modes/pve/study/StudyRoomRules.h"

namespace Orvanta {

bool QuickDoneConfirmLayer::init(int rarity, int starLevel, float effectK) {
    ButtonWithLabel* button = nullptr;
    if (!initWithLayout("UI/StudyRoomUI/ConfirmDoneLayer.csb",
                        {
                            bind("confirmBtn", button),
                            onTap("confirmBtn", [this] { confirm(); }),
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                        }))
        return false;
    button->setColorType(ButtonWithLabel::ColorType::gold);
    button->setImageAndCast(localized("Confirm"), CoinType::Gold,
                            std::to_string(getQuickDonePrice(rarity, starLevel, effectK)));
    return true;
}

void QuickDoneConfirmLayer::confirm() {
    if (!isOnTop()) return;
    closeWindow();
    if (m_confirmCallback) m_confirmCallback();
}

}  // namespace Orvanta
