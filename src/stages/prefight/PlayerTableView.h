#pragma once

#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "config/GameTypes.h"
#include "config/PackDataMangaer.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

class RoleScorllView;

enum class TableType : int { Roles = 0, Friends = 1, Aids = 2, Items = 3 };

// A column of the player's characters, aids or battle items, for the windows before a fight.
class PlayerTableView : public Node, public GuideHelper {
public:
    using Cells = std::vector<CellItemDataInfo>;

    // Which characters are listed.
    struct Filter {
        std::optional<JobType> job;
        // None of them below this team level.
        int teamLevel = -1;
    };

    static Cells listRoles(const Filter& filter);
    // But for the leader's own.
    static Cells listAids();
    // The rarest first.
    static Cells listItems();

    // For a layout, whose owner calls `initAfterCSBLoadedByType`.
    static PlayerTableView* create() { return createObject<PlayerTableView>(); }
    static PlayerTableView* create(TableType type, const Filter& filter) {
        return createObject<PlayerTableView>(type, filter);
    }
    using Node::init;
    bool init(TableType type, const Filter& filter);
    void initAfterCSBLoadedByType(TableType type, const Filter& filter, int checkedCell);
    void registerNeedToGuideNode() override;
    void resetCheckedItem();

    ItemBoxWithText::TouchCallback m_itemBoxCallback;

private:
    void initByType(TableType type, const Filter& filter, int checkedCell);

    RoleScorllView* m_view = nullptr;
    Node* m_firstAidCell = nullptr;
    Node* m_firstItemCell = nullptr;
};

}  // namespace Orvanta
