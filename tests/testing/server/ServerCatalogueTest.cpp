// Holds the server functions that the game's code sends against those that the stand-in answers.
#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "features/activities/tabs/draws/GachaScoreRewardsTab.h"
#include "features/social/ranks/RankUIDataManager.h"
#include "testing/GameSources.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

using Names = std::set<std::string>;

// The common ways to send, and the file's own helpers, whose first parameter is called "function".
Names findSenders(const GameSource& source) {
    Names senders{"ServerRequest", "sendCustomMsg", "reqManual",
                  "reqManualEx",   "sendForStatus", "onAccountServer"};
    if (source.code.find(" function") == std::string::npos) return senders;
    static const std::regex kHelper(R"((\w+)\((const char\*|const std::string&) function(Name)?\b)");
    for (std::sregex_iterator match(source.code.begin(), source.code.end(), kHelper), end; match != end;
         ++match)
        senders.insert((*match)[1]);
    return senders;
}

// By a member "function", a request with a name, or a constant whose name ends in "Function" or "Functions".
bool isKeptAsFunction(const Literal& literal) {
    const std::string& lead = literal.lead;
    return lead.ends_with(".function=") || lead.ends_with("ServerRequestrequest(") ||
           lead.ends_with("Function=") || lead.ends_with("Function[]=") ||
           lead.find("Functions[]={") != std::string::npos;
}

Names findSent() {
    Names sent;
    for (const GameSource& source : readGameSources()) {
        const Names senders = findSenders(source);
        for (const Literal& literal : source.literals)
            if ((senders.contains(literal.callee) && literal.argument == 0) || isKeptAsFunction(literal))
                sent.insert(literal.text);
    }
    return sent;
}

// As the game names them. The others with a space are rules that the functions run.
Names findAnswered() {
    Names answered;
    for (std::string name : ServerFunctions::listNames()) {
        for (const std::string prefix : {"account/", "payment/", "custom "})
            if (name.starts_with(prefix)) name.erase(0, prefix.size());
        if (name.find(' ') == std::string::npos) answered.insert(name);
    }
    return answered;
}

TEST(ServerCatalogue, TheStandInAnswersWhatTheGameSendsAndNothingElse) {
    const Names sent = findSent(), answered = findAnswered();
    for (const std::string& name : sent) EXPECT_TRUE(answered.contains(name)) << "No answer to " << name;
    for (const std::string& name : answered) EXPECT_TRUE(sent.contains(name)) << "No request sends " << name;
}

// The paged boards have functions of their own; any other lists only the scores that players report.
TEST(ServerCatalogue, EveryBoardThatAWindowShowsHasRows) {
    for (const std::string& board : {RankUIDataManager::getLeaderBoardIDByType(RankTypeEnum::TotalFight),
                                     RankUIDataManager::getLeaderBoardIDByType(RankTypeEnum::GuildPower),
                                     GachaScoreRewardsTab::getRankId()})
        EXPECT_TRUE(ServerFunctions::find("board " + board)) << board;
}

}  // namespace
}  // namespace Orvanta
