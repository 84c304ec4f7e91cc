#include "testing/package/UnreadNames.h"

#include <tinyxml.h>

#include "core/base/FindRecord.h"
#include "engine/base/Numbers.h"
#include "testing/package/TableCells.h"

namespace Orvanta {

namespace {

using Kind = NameLookups::Kind;

// Empty for what can be read. A number may be left empty.
std::string describeFault(const TableCell& cell, Kind kind) {
    const char* end = nullptr;
    if (kind == Kind::number) readNumber(cell.text.c_str(), &end);
    if (end && *end && cell.text != "null") return cell.attribute + ": no number \"" + cell.text + '"';
    const bool isFlag = cell.text == "yes" || cell.text == "no" || cell.text == "null";
    return kind != Kind::flag || isFlag ? "" : cell.attribute + ": neither yes nor no \"" + cell.text + '"';
}

void note(std::map<std::string, Kind>& names, const char* name, Kind kind) {
    Kind& noted = names[name];
    noted = std::max(noted, kind);
}

}  // namespace

void UnreadNames::onAttribute(const TiXmlElement& element, const char* name, Kind kind) {
    const TiXmlDocument* document = element.GetDocument();
    if (document) note(m_attributes[document->ValueStr()][{element.Row(), element.ValueStr()}], name, kind);
}

void UnreadNames::onMember(const char* name, Kind kind) {
    note(m_members[m_jsonFile], name, kind);
}

std::vector<TableFault> UnreadNames::findIn(const std::string& file) const {
    std::vector<TableFault> faults;
    const Names* members = findRecord(m_members, file);
    const Elements* elements = findRecord(m_attributes, file);
    if (!members && !elements) return faults;
    visitCells(file, [&](const TableCell& cell) {
        const Names* names = members ? members : findRecord(*elements, std::pair(cell.line, cell.element));
        const Kind* kind = names ? findRecord(*names, cell.attribute) : nullptr;
        std::string fault;
        if (!names)
            fault = "nothing reads this " + cell.element;
        else if (!kind)
            fault =
                (members ? "a record has no member " : cell.element + " has no attribute ") + cell.attribute;
        else
            fault = describeFault(cell, *kind);
        if (!fault.empty()) faults.push_back({cell.line, fault});
    });
    return faults;
}

}  // namespace Orvanta
