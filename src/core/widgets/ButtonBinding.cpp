/*
 * Builds bindings that run later, once a ChildBinder can look up the buttons of a layout by name.
 * Names, text keys and actions are copied into them, while a member is held by reference. A name
 * without a button is passed over.
 */
#include "core/widgets/ButtonBinding.h"

#include "config/LocaleManager.h"

namespace Orvanta {

// This puts a new, empty label in the button, so a text set before it would be lost.
ChildBinding sizeButtonText(const std::string& name, float fontSize) {
    return [=](const ChildBinder& children) {
        if (auto* button = children.g<ButtonWithLabel*>(name)) button->initAfterCSBLoadedByFontSize(fontSize);
    };
}

ChildBinding labelledButton(const std::string& name, const std::string& textKey,
                            ButtonWithLabel::ColorType color, std::function<void()> action) {
    return [=, tap = onTap(name, std::move(action))](const ChildBinder& children) {
        auto* button = children.g<ButtonWithLabel*>(name);
        if (!button) return;
        button->setBtnLabelString(localized(textKey));
        button->setColorType(color);
        tap(children);
    };
}

ChildBinding labelledButton(const std::string& name, ButtonWithLabel*& member, const std::string& textKey,
                            std::function<void()> action, ButtonWithLabel::ColorType color) {
    // The member has to outlive the binding, which writes to it whenever it runs. It takes what
    // `g` answers, null included.
    return [name, &member,
            label = labelledButton(name, textKey, color, std::move(action))](const ChildBinder& children) {
        member = children.g<ButtonWithLabel*>(name);
        label(children);
    };
}

}  // namespace Orvanta
