#pragma once

#include <string>

namespace Orvanta {

class GuideHelper;
class ItemBoxWithText;

// The aids and the item that the player takes along, for layouts that have an "aidBox" and an "itemBox".
class PrefightLoadout {
public:
    // The window owns this; its pickers hold it.
    PrefightLoadout(Node& window, GuideHelper& guide, Node& layout);

    // An item that is used up is no longer chosen.
    void refresh();
    // Empty for none.
    const std::string& getItemId() const { return m_itemId; }

    void onAidChooseClick();
    void onItemChooseClick();
    // A negative id is none.
    void chooseAidId(int aidInstanceId);
    // Null takes the item off.
    void onChooseItem(const ItemBoxWithText* box);

private:
    void showItem();

    Node& m_window;
    GuideHelper& m_guide;
    ItemBoxWithText* m_aidBox = nullptr;
    ItemBoxWithText* m_itemBox = nullptr;
    std::string m_itemId;
    int m_itemIndex = -1;
};

}  // namespace Orvanta
