#pragma once

#include <functional>
#include <set>
#include <string>

#include "testing/package/TableCells.h"

namespace Orvanta {

struct ItemDataInfo;

using Items = std::set<std::string>;
using TableVisitor = std::function<void(const std::string& file, const TableCell& cell)>;

// Which values of the tables name items, and what for. The tables must be loaded.

void visitTables(const TableVisitor& visit);
bool asksForItems(const std::string& file, const TableCell& cell);
bool givesItems(const std::string& file, const TableCell& cell);
Items listItems(const TableCell& cell);

// Those whose value passes the test.
Items findItemsWhere(const std::function<bool(const std::string& file, const TableCell& cell)>& test);
// Also what can be made of what is given.
Items findGivenItems();

// Beside what the tables ask for.
bool hasUseOfItsOwn(const ItemDataInfo& item);
// What the forge's slots hold.
bool isForged(const ItemDataInfo& item);

}  // namespace Orvanta
