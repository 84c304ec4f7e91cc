#pragma once

#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// In the text table: texts that lack a language, or whose languages take different values.
std::vector<TableFault> findTextFaults(const std::string& file);

}  // namespace Orvanta
