#include "journeys/support/leaveOutOwnNames.h"

#include <gtest/gtest.h>
#include <tinyxml.h>

#include <fstream>
#include <regex>
#include <set>

#include "engine/io/FileUtils.h"
#include "journeys/support/Journey.h"
#include "support/SourceFolder.h"

namespace Orvanta {
namespace {

using Names = std::set<std::string>;

Names listNames(const std::string& text) {
    static const std::regex kName("`([^`]+)`");
    Names names;
    for (std::sregex_iterator name(text.begin(), text.end(), kName), end; name != end; ++name)
        names.insert(name->str(1));
    return names;
}

int removeNamed(TiXmlElement& parent, const Names& names) {
    int count = 0;
    for (TiXmlElement *child = parent.FirstChildElement(), *next = nullptr; child; child = next) {
        next = child->NextSiblingElement();
        const char* name = child->Attribute("name");
        if (name && names.contains(name))
            count += parent.RemoveChild(child);
        else
            count += removeNamed(*child, names);
    }
    return count;
}

void leaveOutChildren(const std::string& file, const Names& names) {
    TiXmlDocument layout;
    layout.Parse(FileUtils::instance().readFile(file).c_str(), nullptr, TIXML_ENCODING_UTF8);
    ASSERT_TRUE(layout.RootElement()) << file;
    EXPECT_GT(removeNamed(*layout.RootElement(), names), 0)
        << file << " has none of the children that are listed";
    TiXmlPrinter printer;
    layout.Accept(&printer);
    put(file, printer.Str());
}

}  // namespace

void leaveOutOwnNames() {
    std::ifstream page(sourceFolder() + "/docs/own-game.md");
    std::string line;
    while (std::getline(page, line) && line != "### What packages from elsewhere lack") continue;
    int count = 0;
    while (std::getline(page, line) && !line.starts_with("### ")) {
        if (line.starts_with("- **Tables:**") || line.starts_with("- **Looks:**"))
            for (const std::string& file : listNames(line)) {
                put(file, "");
                ++count;
            }
        const std::size_t column = line.find(" | ");
        if (!line.starts_with("| `") || column == std::string::npos) continue;
        for (const std::string& layout : listNames(line.substr(0, column))) {
            leaveOutChildren("UI/" + layout, listNames(line.substr(column)));
            ++count;
        }
    }
    EXPECT_GT(count, 20) << "The page has another form now";
}

}  // namespace Orvanta
