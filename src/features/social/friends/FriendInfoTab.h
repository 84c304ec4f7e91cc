#pragma once

#include <string>

#include "features/social/friends/FriendRow.h"

namespace Orvanta {

struct FriendData;

// One friend in the list, with the buttons for energy, chat and parting.
class FriendInfoTab : public FriendRow {
public:
    static FriendInfoTab* create() { return createObject<FriendInfoTab>(); }
    bool init() override;
    void setData(const FriendData& data);

    void onGiveBtnClicked();
    void onGetBtnClicked();
    void onChatBtnClicked();
    void onDelBtnClicked();

private:
    std::string m_friendId;
    Widget* m_giveBtn = nullptr;
    Node* m_givenMark = nullptr;
    Node* m_getBtn = nullptr;
};

}  // namespace Orvanta
