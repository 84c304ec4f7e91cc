#include <filesystem>
#include <fstream>
#include <set>

#include "journeys/deeds/Deed.h"
#include "journeys/support/RequestKinds.h"
#include "support/SourceFolder.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

// They begin what costs and pays nothing until a deed with a row ends it.
constexpr char kBeginnings[] = R"(
    enterCoinRaid enterExpRaid enterWantedStage oreImpressMining payment/tovixpay soulPillage)";

// The way to it asks for it, too, so a row can't count it: ArenaJourneyTest tries it.
constexpr char kUncountable[] = "getOppList";

// No window asks for them.
constexpr char kUnused[] = R"(
    cancelForge equipBreakdown oneKeyActiveTalent payVerify reborn reinforceEquip role/add stage/fail stageSuccess
    sweepStage unlockPolicy uploadFirstRole upgradeEntStarLevelByFragmentId useSPAddItem)";

// Each function that a request in this file sends as a deed.
std::vector<std::string> listDeedsOf(const std::filesystem::path& file) {
    std::vector<std::string> names;
    std::ifstream code(file);
    for (std::string statement; std::getline(code, statement, ';');) {
        const std::size_t request = statement.rfind("ServerRequest(");
        if (request == std::string::npos || statement.find("deed}", request) == std::string::npos) continue;
        const std::size_t name = statement.find('"', request) + 1;
        names.push_back(statement.substr(name, statement.find('"', name) - name));
    }
    return names;
}

TEST(DeedRows, EachFunctionThatChangesThePlayerHasOne) {
    std::set<std::string> known;
    for (const Deed& deed : Deeds::all()) known.insert(deed.functions.begin(), deed.functions.end());
    known.insert(harmlessFunctions().begin(), harmlessFunctions().end());
    for (const char* names : {kBeginnings, kUncountable, kUnused}) known.merge(namesIn(names));
    // With a space in it, a name is no request.
    for (const std::string& name : ServerFunctions::listNames())
        EXPECT_TRUE(known.contains(name) || name.find(' ') != std::string::npos)
            << name << " has no row in tests/journeys/deeds/";
}

TEST(DeedRows, NothingThatTheGameSendsAsADeedCountsAsHarmless) {
    int deeds = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(sourceFolder() + "/src/server"))
        for (const std::string& name : listDeedsOf(file)) {
            EXPECT_FALSE(harmlessFunctions().contains(name)) << name;
            ++deeds;
        }
    EXPECT_GT(deeds, 50);
}

}  // namespace
}  // namespace Orvanta
