#include "testing/package/UnreadNames.h"

#include <tinyxml.h>

#include "core/base/FindRecord.h"
#include "testing/package/TableCells.h"

namespace Orvanta {

void UnreadNames::onAttribute(const TiXmlElement& element, const char* name) {
    const TiXmlDocument* document = element.GetDocument();
    if (document) m_attributes[document->ValueStr()][{element.Row(), element.ValueStr()}].insert(name);
}

std::vector<TableFault> UnreadNames::findIn(const std::string& file) const {
    std::vector<TableFault> faults;
    const Names* members = findRecord(m_members, file);
    const Elements* elements = findRecord(m_attributes, file);
    if (!members && !elements) return faults;
    visitCells(file, [&](const TableCell& cell) {
        if (members) {
            if (!members->contains(cell.attribute))
                faults.push_back({cell.line, "a record has no member " + cell.attribute});
            return;
        }
        const Names* attributes = findRecord(*elements, std::pair(cell.line, cell.element));
        if (!attributes)
            faults.push_back({cell.line, "nothing reads this " + cell.element});
        else if (!attributes->contains(cell.attribute))
            faults.push_back({cell.line, cell.element + " has no attribute " + cell.attribute});
    });
    return faults;
}

}  // namespace Orvanta
