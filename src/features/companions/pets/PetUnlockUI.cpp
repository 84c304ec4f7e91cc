/*
 * Presents a new pet in a window of its own. init binds the layout and must come first,
 * initPetInfo then puts in the pet's picture and starts the effects, and confirm closes the window
 * and hands control to the caller's callback.
 */
#include "features/companions/pets/PetUnlockUI.h"

#include "config/LocaleManager.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/armature/Armature.h"
#include "features/companions/CompanionWindows.h"
#include "record/types/PetData.h"

namespace Orvanta {

bool PetUnlockUI::init() {
    using enum ButtonWithLabel::ColorType;
    ButtonWithLabel* share = nullptr;
    if (!initWithLayout("UI/PetUI/unlockPetLayer.csb",
                        {
                            bind("petNode", m_petNode),
                            labelledButton("confirmBtn", "Confirm", gold, [this] { confirm(); }),
                            bind("shareBtn", share),
                        }))
        return false;
    // Nothing shares a pet, so the packaged layout hides this button.
    share->setBtnLabelString(localized("Share"));
    share->setColorType(green);
    return true;
}

void PetUnlockUI::initPetInfo(const PetData& pet) {
    replacePicture(*m_petNode, pet.iconFile);
    playEffect(*m_rootNode, {"titleArm"}, "XinSS");
    if (auto* light = m_rootNode->getChild<Armature>("lightArm"))
        playThen(*light, "XinjueseOpen", "XinjueseIdel");
}

void PetUnlockUI::confirm() {
    // A tap that arrives while another window lies on top is dropped, so it neither closes this
    // one nor runs the callback.
    if (!isOnTop()) return;
    closeWindow();
    if (m_confirmCallback) m_confirmCallback();
}

}  // namespace Orvanta
