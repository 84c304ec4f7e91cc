/*
 * Finds the lists of one name below a folder and turns their lines into calls of the caller's
 * function. A line passes from readList through expand, which multiplies it by its brace, and then
 * gets the list's folder put in front. An exception from the function ends only its own line and
 * makes the final result false.
 */
#include "ListFile.h"

#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>
#include <vector>

namespace {

// A range gives plain numbers, so "01..03" becomes 1, 2, 3; other text is split at commas.
std::vector<std::string> choicesOf(const std::string& brace) {
    std::vector<std::string> choices;
    int first = 0, last = 0;
    if (std::sscanf(brace.c_str(), "%d..%d", &first, &last) == 2)
        for (int number = first; number <= last; ++number) choices.push_back(std::to_string(number));
    std::istringstream parts(brace);
    if (choices.empty())
        for (std::string part; std::getline(parts, part, ',');) choices.push_back(part);
    return choices;
}

std::vector<std::string> expand(const std::string& line) {
    const std::size_t open = line.find('{'), close = line.find('}');
    // A brace after the first blank isn't part of the name, so such a line stays as it is.
    if (open == std::string::npos || close == std::string::npos || close < open ||
        line.find_first_of(" \t") < open)
        return {line};
    std::vector<std::string> lines;
    for (const std::string& choice : choicesOf(line.substr(open + 1, close - open - 1))) {
        std::string rest = line.substr(close + 1);
        // Stepping over the inserted piece keeps its text from being searched again.
        for (std::size_t at = 0; (at = rest.find("{}", at)) != std::string::npos; at += choice.size())
            rest.replace(at, 2, choice);
        lines.push_back(line.substr(0, open) + choice + rest);
    }
    return lines;
}

bool readList(const std::string& path, const std::function<void(const std::string&)>& take) {
    std::ifstream file(path);
    if (!file) std::cerr << path << ": can't be read\n";
    bool good = bool(file);
    int number = 0;
    for (std::string line; std::getline(file, line);) {
        ++number;
        if (line.find_first_not_of(" \t\r") == std::string::npos || line[0] == '#') continue;
        // A line that ends in a semicolon goes on in the next.
        for (std::string more; line.ends_with(';') && std::getline(file, more); ++number) line += more;
        // The number now points to the last of the joined lines. When one expansion throws, the
        // line's remaining ones are skipped.
        try {
            for (const std::string& one : expand(line)) take(one);
        } catch (const std::exception& error) {
            std::cerr << path << ':' << number << ": " << error.what() << '\n';
            good = false;
        }
    }
    return good;
}

}  // namespace

bool readLists(const std::string& package, const std::string& name,
               const std::function<void(const std::string&)>& take) {
    // Sorted, because directory iteration has no fixed order.
    std::set<std::filesystem::path> lists;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(package))
        if (entry.path().filename() == name) lists.insert(entry.path());
    bool good = true;
    for (const std::filesystem::path& list : lists) {
        // The package path is cut off by length, so it has to end in a separator: "data/" and
        // "data/ui/list" give "ui/".
        const std::string folder = (list.parent_path() / "").string().substr(package.size());
        good &= readList(list, [&](const std::string& line) { take(folder + line); });
    }
    return good;
}
