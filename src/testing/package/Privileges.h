#pragma once

#include <set>
#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// What a prepared player has and nobody else can get. The tables must be loaded.
class Privileges {
public:
    Privileges();

    std::vector<TableFault> findIn(const std::string& file) const;

private:
    bool isWithinReach(const std::string& item) const;

    std::set<std::string> m_given;
};

}  // namespace Orvanta
