#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class CheckBox;
}  // namespace engine

namespace Orvanta {

// The player's account, music and sound, and the ways to a gift code and out of the game.
class SettingUI : public ModuleUI {
public:
    static SettingUI* create() { return createObject<SettingUI>(); }
    bool init() override;

    void onLogoutClicked();
    void onRedeemCodeClicked();
    void onMusicClicked();
    void onSoundClicked();

private:
    void showButtons();
    void close();

    CheckBox* m_soundBox = nullptr;
    CheckBox* m_musicBox = nullptr;
};

}  // namespace Orvanta
