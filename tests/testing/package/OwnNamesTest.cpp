#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "support/SourceFolder.h"
#include "testing/GameSources.h"

namespace Orvanta {
namespace {

namespace fs = std::filesystem;

using Names = std::set<std::string>;

constexpr char kCommonNames[] = "tests/testing/package/common-names.txt";

std::string read(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

void addAll(Names& names, const std::string& text, const std::regex& pattern) {
    for (std::sregex_iterator found(text.begin(), text.end(), pattern), end; found != end; ++found)
        names.insert(found->str(1));
}

// Files, text keys and children of layouts in the package, and whatever the local server reads or writes.
Names listProvided() {
    static const std::regex key(R"re("ID": "([^"]*)")re"), child(R"re( name="([^"]*)")re"),
        word(R"re("(\w+)")re");
    const fs::path package = sourceFolder() + "/package", server = sourceFolder() + "/src/testing/server";
    Names names;
    for (const auto& file : fs::recursive_directory_iterator(package)) {
        names.insert(file.path().lexically_relative(package));
        if (file.path().extension() == ".csb") addAll(names, read(file), child);
    }
    addAll(names, read(package / "data/LocalTextInfo/LocalTextInfo.json"), key);
    for (const auto& file : fs::recursive_directory_iterator(server))
        if (file.path().extension() == ".cpp") addAll(names, read(file), word);
    return names;
}

// What packages and servers from elsewhere have stands in common-names.txt. The game's own names stand in
// docs/own-game.md, for whoever brings his own package or server.
TEST(OwnNames, StandOnTheirPage) {
    Names known;
    std::istringstream common(read(sourceFolder() + "/" + kCommonNames));
    for (std::string name; std::getline(common, name);) known.insert(name);
    addAll(known, read(sourceFolder() + "/docs/own-game.md"), std::regex("`([^`\n]+)`"));

    const Names provided = listProvided();
    Names asked;
    for (const GameSource& source : readGameSources())
        for (const Literal& literal : source.literals)
            if (provided.contains(literal.text)) asked.insert(literal.text);
    EXPECT_GT(asked.size(), 2000) << "The code has other ways to name things now";
    for (const std::string& name : asked)
        EXPECT_TRUE(known.contains(name))
            << "docs/own-game.md lacks \"" << name << "\", unless it belongs into " << kCommonNames;
}

}  // namespace
}  // namespace Orvanta
