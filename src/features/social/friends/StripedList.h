#pragma once

#include <map>
#include <string>

#include "engine/ui/ListView.h"
#include "record/types/FriendData.h"

namespace Orvanta {

// A row of this class for each of the players who are wanted, with a background in every other one.
template <class Row, class IsWanted>
void fillStripedList(ListView& list, const std::map<std::string, FriendData>& players, IsWanted isWanted) {
    list.removeAllItems();
    for (const auto& [account, player] : players) {
        Row* row = isWanted(player) ? Row::create() : nullptr;
        if (!row) continue;
        row->setBackgroundVisible(list.getItemCount() % 2 == 0);
        row->setData(player);
        list.pushBackCustomItem(row);
    }
}

}  // namespace Orvanta
