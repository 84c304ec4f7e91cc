/*
 * Builds a hint from a layout, ties its two buttons to actions that count only while it is on top,
 * and queues it behind the windows before it.
 */
#include "core/windows/showGotoHint.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

ModuleUI* showGotoHint(const std::string& layoutFile, const std::string& tip,
                       const std::function<void()>& go) {
    ModuleUI* hint = ModuleUI::createDummy();
    // Wraps an action for a button. The hint is held during the call, as the action may close it.
    // The "fight-btn" doesn't close the hint by itself; that is up to `go`.
    const auto whileOnTop = [hint](const std::function<void()>& action) {
        return [hint, action] {
            const RefPtr<ModuleUI> held(hint);
            if (hint->isOnTop()) action();
        };
    };
    OrvantaRichLabel* tipLabel = nullptr;
    if (!hint->initWithLayout(layoutFile, {bindOptional("tipLabel", tipLabel),
                                           onTap("closeBtn", whileOnTop(ModuleUI::popWindowAtOnce)),
                                           onTap("fight-btn", whileOnTop(go))}))
        return nullptr;
    // A layout may lack the label, and an empty tip leaves the layout's own text.
    if (tipLabel && !tip.empty()) tipLabel->setString(tip);
    // Set before the hint is queued, so that it is in place whenever the hint opens.
    hint->m_openSound = SoundID::SD_COMMON_ALERT;
    ModuleUI::addAfterPrevious(hint);
    return hint;
}

}  // namespace Orvanta
