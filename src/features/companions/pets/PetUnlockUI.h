#pragma once

#include <functional>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct PetData;

// Presents the pet that has just joined the player.
class PetUnlockUI : public ModuleUI {
public:
    static PetUnlockUI* create() { return createObject<PetUnlockUI>(); }

    bool init() override;
    void initPetInfo(const PetData& pet);

    // After the window has closed.
    std::function<void()> m_confirmCallback;

private:
    void confirm();

    Node* m_petNode = nullptr;
};

}  // namespace Orvanta
