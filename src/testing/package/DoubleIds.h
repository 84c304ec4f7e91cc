#pragma once

#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// The records of a table's file that nobody finds, because an earlier one has their id.
std::vector<TableFault> findDoubleIds(const std::string& file);

}  // namespace Orvanta
