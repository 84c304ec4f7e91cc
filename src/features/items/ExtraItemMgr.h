#pragma once

#include <map>
#include <string>

#include "config/records/ItemRecords.h"
#include "record/json/Json.h"

namespace Orvanta {

// Items that the bag shows but the player's record doesn't hold, such as words to collect for a feast.
class ExtraItemMgr {
public:
    static ExtraItemMgr* getInstance();
    // By item, of a record or a reward. A count may be written as a text or a fraction.
    static std::map<std::string, int> readCounts(const JsonValue& source);

    void loadRecord(const JsonValue& record);
    // Returns the new count, which never falls below 0.
    int addExtraItem(const std::string& itemId, int count);
    int getExtraItemCount(const std::string& itemId) const;
    const std::map<std::string, int>& getCounts() const { return m_counts; }
    // Null for an unknown item.
    const ItemDataInfo* getExtraItemInfo(const std::string& itemId) const;
    // Whether the counts cover these rewards, taken as a price.
    bool canExchange(const std::vector<std::string>& rewards) const;
    // Down to 0 at most.
    void reduce(const std::string& itemId, int count);
    void reduce(const std::vector<std::string>& rewards);
    // Made on first use; never null.
    ItemDataInfoBase* getExtraDataInfo(const std::string& itemId);

private:
    std::map<std::string, int> m_counts;
    std::map<std::string, ItemDataInfoBase> m_itemViews;
};

}  // namespace Orvanta
