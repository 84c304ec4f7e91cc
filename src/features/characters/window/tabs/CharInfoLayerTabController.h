#pragma once

namespace Orvanta {

class CharacterData;
class CharInfoLayer;

// One tab of the character window. It is made when it is first shown, and lives as long as the window.
class CharInfoLayerTabController {
public:
    CharInfoLayerTabController(CharInfoLayer& owner, Node& panel) : m_owner(owner), m_panel(panel) {}
    virtual ~CharInfoLayerTabController() = default;

    virtual void onStartup() = 0;
    virtual void onSwitchShow() { refresh(); }
    virtual void onSwitchHide() {}
    virtual void onChangeChar() { refresh(); }
    virtual void onAdvanceLv() {}
    virtual void onFragmentChanged() {}
    virtual void onRefreshCharStar() {}
    virtual void onReShow() {}
    // The server has told new properties.
    virtual void onNumbersChanged() {}
    // Whether draws can give what this tab asks for.
    virtual bool isNeedGacha() const { return true; }

protected:
    // For the window's character, when it has one.
    void refresh();
    virtual void show(const CharacterData& character) = 0;

    CharInfoLayer& m_owner;
    Node& m_panel;
};

}  // namespace Orvanta
