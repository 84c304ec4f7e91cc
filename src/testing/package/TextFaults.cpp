#include "testing/package/TextFaults.h"

#include <regex>

#include "testing/package/TableCells.h"

namespace Orvanta {
namespace {

struct Entry {
    int line = 0;
    std::string id;
    std::string english;
    std::string chinese;
};

// The kinds of values that go into a text: "ds" for "%02d of %s".
std::string listValues(const std::string& text) {
    static const std::regex kValue("%[-+0-9.]*([a-z%])");
    std::string kinds;
    for (std::sregex_iterator value(text.begin(), text.end(), kValue), end; value != end; ++value)
        if (value->str(1) != "%") kinds += value->str(1);
    return kinds;
}

std::string describeFault(const Entry& entry) {
    if (entry.english.empty()) return "no English text for \"" + entry.id + '"';
    if (entry.chinese.empty()) return "no Chinese text for \"" + entry.id + '"';
    const bool isAlike = listValues(entry.english) == listValues(entry.chinese);
    return isAlike ? "" : "the two languages take different values in \"" + entry.id + '"';
}

}  // namespace

std::vector<TableFault> findTextFaults(const std::string& file) {
    std::vector<Entry> entries;
    if (file == "data/LocalTextInfo/LocalTextInfo.json")
        visitCells(file, [&](const TableCell& cell) {
            if (cell.attribute == "ID") entries.push_back({cell.line, cell.text});
            if (entries.empty()) return;
            if (cell.attribute == "en") entries.back().english = cell.text;
            if (cell.attribute == "ch") entries.back().chinese = cell.text;
        });
    std::vector<TableFault> faults;
    for (const Entry& entry : entries)
        if (const std::string fault = describeFault(entry); !fault.empty())
            faults.push_back({entry.line, fault});
    return faults;
}

}  // namespace Orvanta
