#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "core/files/NameLookups.h"
#include "testing/package/TableReferences.h"

namespace Orvanta {

// Finds misspelt attributes and members, those that no loader has looked up since this exists, and numbers
// and flags that are none.
class UnreadNames final : public NameLookups {
public:
    UnreadNames() { listener = this; }
    ~UnreadNames() { listener = nullptr; }

    // Nothing for a file that was never read.
    std::vector<TableFault> findIn(const std::string& file) const;

    void onAttribute(const TiXmlElement& element, const char* name, Kind kind) override;
    void onJsonFile(const std::string& file) override { m_jsonFile = file; }
    void onMember(const char* name, Kind kind) override;

private:
    using Names = std::map<std::string, Kind>;
    // By the element's line and name.
    using Elements = std::map<std::pair<int, std::string>, Names>;

    std::map<std::string, Elements> m_attributes;
    std::map<std::string, Names> m_members;
    std::string m_jsonFile;
};

}  // namespace Orvanta
