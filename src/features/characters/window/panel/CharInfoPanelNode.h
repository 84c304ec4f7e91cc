#pragma once

#include <array>
#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LockClick.h"
#include "features/characters/window/panel/CharFigure.h"
#include "features/characters/window/panel/EquipPicker.h"
#include "features/characters/window/panel/WornPieces.h"
#include "features/equipment/tooltips/EquipSetChecker.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/IGlobalObserver.h"

namespace Orvanta {

class CharInfoLayer;

// The left of the character window: a character amid the four slots in which its equipment is changed.
class CharInfoPanelNode : public Node, public OVUIProtocol, public GuideHelper, public IGlobalObserver {
public:
    static CharInfoPanelNode* create() { return createObject<CharInfoPanelNode>(); }
    void initAfterCSBLoaded() override;
    void onEnter() override;
    void onExit() override;
    void registerNeedToGuideNode() override;
    void OBS_equipReinforeced(const EquipData*) override { refreshPower(); }

    // Nothing for the one that is shown, until that is forgotten.
    void refreshChar(const CharacterData& character);
    void forgetChar() { m_charInstanceId = -1; }
    void refreshStar();
    void refreshPower();
    void refreshNameColor();
    void refreshEquip();

    void onEquipSlotClicked(int slot, ItemBoxWithText* box, ItemBoxTouchEventType event);
    void autoChangeEquip();
    // Above the bag, or back among the rest.
    void _setAllEquipNodeUp(bool up);
    // Closes the bag and the window; false while something else lies on top.
    bool _exitUIWithCloseBtn();

    // Set by the window, which holds the panel whenever it is on stage.
    CharInfoLayer* m_window = nullptr;

private:
    CharacterData* findCharacter() const;
    void setCurEquip(const CharacterData& character, int slot);
    void checkSlot(int slot);
    void wear(int slot, const EquipData& piece);
    void showNewOutfit(bool isSetCompleted, int rarity);
    void _showChageEquipEffect(bool isSetCompleted, int rarity);
    void liftOutsideDramas(bool up);
    void onPickerClosed();
    void upload();

    static inline LockClick s_slotLock;

    int m_charInstanceId = -1;
    OrvantaRichLabel* m_nameLabel = nullptr;
    OrvantaRichLabel* m_powerLabel = nullptr;
    Sprite* m_jobTag = nullptr;
    StarInfoNode* m_stars = nullptr;
    std::array<ItemBoxWithText*, kEquipSlotCount> m_slots{};
    std::optional<CharFigure> m_figure;
    EquipPicker m_picker{*this};
    EquipSetChecker m_setChecker;
};

}  // namespace Orvanta
