/*
 * Fills a confirm dialog from its layout and lets both buttons end in one `close`, which takes the
 * window off the stack and then calls the callback of the button that was tapped.
 */
#include "core/windows/ConfirmNoticeLayer.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/ui/Button.h"

namespace Orvanta {

bool ConfirmNoticeLayer::init(const std::string& tip) {
    ArmatureDataManager::instance().addFile("UI/Common/UI_FrameEf/UI_FrameEf.csb");
    const bool isBuilt = initWithLayout("UI/ShopUI/RandomShopConfirmLayer.csb",
                                        {
                                            bind("tipLabel", m_tipLabel),
                                            bind("closeBtn", m_closeBtn),
                                            bind("confirmBtn", m_confirmBtn),
                                            onTap("closeBtn", [this] { close(m_cancelCallback); }),
                                            onTap("confirmBtn", [this] { close(m_confirmCallback); }),
                                        });
    // A failed base init returns before any child is bound, so the pointers used below would still
    // be null.
    if (!isBuilt) return false;
    m_tipLabel->setMaxLineSize({350, 9999});
    m_tipLabel->setAlignmentH(TextAlign::center);
    m_tipLabel->setString(tip);
    m_confirmBtn->setBtnLabelString(localized("Confirm"));
    return true;
}

void ConfirmNoticeLayer::close(const std::function<void()>& callback) {
    // A dialog that is covered or already closing ignores the tap, so a second tap can't run a
    // callback twice.
    if (!isOnTop()) return;
    // Closing gives up the stack's reference, and the callback is a member of this window, so the
    // window must outlive the call.
    const RefPtr<ConfirmNoticeLayer> held(this);
    if (m_closeWithoutAction)
        closeWindowAtOnce();
    else
        closeWindow();
    if (callback) callback();
}

}  // namespace Orvanta
