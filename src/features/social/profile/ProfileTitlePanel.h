#pragma once

#include <map>
#include <string>

#include "features/activities/titles/ITitleObserver.h"

namespace engine {
class ListView;
class Node;
class Widget;
}  // namespace engine

namespace Orvanta {

struct CriteriaCfg;

// The profile's tab of titles: each with its state and bonus, and what the owned ones add together.
class ProfileTitlePanel : public ITitleObserver {
public:
    explicit ProfileTitlePanel(Node& panel);

    // The worn one first, then the owned, those that can be claimed, and the rest.
    void refreshTitleNode();
    void OBS_OnRoleTitleChanged(const std::string& titleId) override;

private:
    Widget* createOneTitleItem(const std::string& titleId);
    void refreshTitleItem(const std::string& titleId);
    static void onRoleTitleItemClicked(const std::string& titleId);
    void setTotalProps();

    ListView* m_list = nullptr;
    Node* m_totals = nullptr;
    std::map<std::string, Widget*> m_titleItems;
};

}  // namespace Orvanta
