#include <deque>
#include <fstream>
#include <optional>
#include <random>
#include <regex>
#include <span>

#include "engine/io/FileUtils.h"
#include "journeys/deeds/DeadlyWrite.h"
#include "journeys/deeds/UnluckyDoer.h"
#include "journeys/support/SeparateRuns.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// What a player has, and what is counted.
using Numbers = std::map<std::string, double>;

// What goes to the server after a deed: the questions whether it has arrived, and what waits.
constexpr std::array<std::string_view, 8> kFollowing{
    "getAllRecord", "getFightLogMap",       "oreInfo",       "oreStealLog", "uploadCacheWebserversOper",
    "uploadAch",    "uploadStatisticsData", "uploadAchForDM"};

// Choices among which the failures lie. The ends of battles are brought to the server in several ways.
constexpr std::size_t kPlaces = 4, kPlacesOfBattle = 8;

// A course has a letter for each request and each alert that follows a deed. What comes later goes as usual.
//     a  answered                                  c  confirmed
//     l  done, but the answer is lost              g  given up
//     t  not done: the server is in trouble
//     k  done, and the game is killed; with K it is killed before
class Courses : public UnluckyDoer, public testing::WithParamInterface<const Deed*> {
protected:
    static const Deed& deed() { return *GetParam(); }

    std::string readCourse() const { return FileUtils::instance().readFile(courseFile()); }

    char choose(char usual) {
        const std::size_t place = readCourse().size();
        const char choice = place < m_course.size() ? m_course[place]
                            : m_seed > 0            ? chooseByChance(usual)
                                                    : usual;
        std::ofstream(courseFile(), std::ios::app) << choice;
        return choice;
    }
    // The same in each process of a course.
    char chooseByChance(char usual) const {
        const std::string course = readCourse();
        const auto failures =
            course.size() - std::ranges::count(course, 'a') - std::ranges::count(course, 'c');
        std::mt19937 chance(m_seed * 100 + static_cast<unsigned>(course.size()));
        const bool isLucky = chance() % kPlacesOfBattle >= static_cast<unsigned>(m_mostFailures);
        if (static_cast<int>(failures) >= m_mostFailures || isLucky) return usual;
        return usual == 'c' ? 'g' : "ltkK"[chance() % 4];
    }
    bool wantsToGiveUp() override { return choose('c') == 'g'; }

    void onRequest(const std::string& function) override {
        m_diesOnReply = false;
        if (!m_isOnCourse ||
            std::ranges::count(kFollowing, function) + std::ranges::count(deed().functions, function) == 0)
            return;
        const char choice = choose('a');
        if (choice == 'l') failOnServer("*", "silent:1");
        if (choice == 't') failOnServer("*", "0002:1");
        if (choice == 'K') die();
        m_diesOnReply = choice == 'k';
    }
    void onReply(const std::string&, const std::string&) override {
        if (m_diesOnReply) die();
    }

    void settle() {
        for (int times = 0; times < 2; ++times) {
            turnHome();
            wait(5);
        }
    }

    long countKills() const {
        return std::ranges::count_if(readCourse(),
                                     [](char choice) { return choice == 'k' || choice == 'K'; });
    }

    void doDeed() {
        prepareServer();
        approach(deed());
        m_isOnCourse = true;
        if (m_deadlyWrite) dieAfterWrites(*m_deadlyWrite);
        attempt([this] { follow(deed().deed); });
        settle();
        if (m_deadlyWrite) std::ofstream(courseFile(), std::ios::app) << kSurvived;
    }
    void comeBack() {
        prepareServer();
        m_isOnCourse = true;
        returnFor(deed());
        settle();
    }

    void play(const std::string& course) {
        m_course = course;
        inEarlierRun([this] { doDeed(); });
        for (long kills = 0; countKills() > kills; ++kills) inEarlierRun([this] { comeBack(); });
        // What waits goes with a login or two.
        comeBack();
        logInAgain();
        settle();
    }

    Numbers readNumbers() {
        Numbers numbers;
        const ValueMap player = onServer("veteran").asMap();
        for (const auto& [name, value] : player)
            if (std::ranges::count(std::array{"gold", "copper", "teamExp", "teamLevel"}, name) > 0 ||
                (name.starts_with("statistics_") && !name.starts_with("statistics_reports")))
                numbers[name] = value.asDouble();
        for (const char* map : {"itemMap", "materialMap", "fragmentMap", "achMap", "dayMissionMap"})
            if (player.contains(map))
                for (auto [name, value] : player.at(map).asMap())
                    numbers[std::string(map) + "." + name] =
                        (value.asMap().contains("processCount") ? value["processCount"] : value).asDouble();
        return numbers;
    }

    // Whoever is killed before an answer may lose what the game alone counts.
    static std::string findDifference(const Numbers& usual, const Numbers& mine, bool isKilled) {
        // Not every price counts as spent, the next draw tells the number of all, and who only enters a fight
        // may have it or not, and fall in it.
        constexpr std::array<std::string_view, 8> kUnclear{"statistics_totalCost",
                                                           "statistics_max",
                                                           "achMap.37",
                                                           "achMap.38",
                                                           "achMap.24",
                                                           "achMap.25",
                                                           "achMap.4",
                                                           "statistics_deadTimes"};
        const auto unclear = std::span(kUnclear).first(deed().endsBattle() ? 4 : kUnclear.size());
        Numbers changes = mine;
        for (const auto& [name, number] : usual) changes[name] -= number;
        for (const auto& [name, change] : changes) {
            const auto beginsWith = [&name](std::string_view words) { return name.starts_with(words); };
            const bool isCount = std::ranges::any_of(
                std::array<std::string_view, 3>{"statistics_", "achMap", "dayMissionMap"}, beginsWith);
            const bool isAllowed = isCount && isKilled && change < 0;
            if (change != 0 && !isAllowed && std::ranges::none_of(unclear, beginsWith))
                return name + " differs by " + std::to_string(static_cast<int>(change));
        }
        return "";
    }

    std::string findFault() {
        const std::string course = readCourse();
        const auto givenUp = std::ranges::count(course, 'g');
        const bool isKilled = course.find_first_of("kK") != std::string::npos || m_deadlyWrite;
        const int times = countChanges(deed().functions.front());
        if (times > 1) return "It counts " + std::to_string(times) + " times";
        if (!waiting().list().empty()) return "It still waits";
        if (times == 0 && deed().endsBattle()) return givenUp < 2 ? "It is lost" : "";
        if (times == 1 && givenUp > 0) return "";
        return findDifference(times == 0 ? m_untouched : m_usual, readNumbers(), isKilled);
    }

    void playAndJudge(const std::string& course) {
        play(course);
        if (const std::string fault = findFault(); !m_usual.empty() && !fault.empty()) ADD_FAILURE() << fault;
    }

    // Answers what went wrong first.
    std::string tryApart(SeparateRuns& runs, const std::string& course) {
        constexpr unsigned kMostSeconds = 300;
        if (runs.begin(kMostSeconds)) {
            try {
                playAndJudge(course);
            } catch (const testing::AssertionException&) {
                // Reported already.
            }
            die();
        }
        const auto& [failure, log] = runs.getEnd();
        std::smatch words;
        static const std::regex kFailure("Failure\n(.*\n.*)\n");
        return !failure.empty() && std::regex_search(log, words, kFailure) ? words.str(1) : failure;
    }

    void learnNumbers(SeparateRuns& runs) {
        tryApart(runs, "");
        const Numbers usual = readNumbers();
        tryApart(runs, "K");
        m_untouched = readNumbers();
        m_usual = usual;
    }

    Numbers m_usual;
    // Of who has not done it.
    Numbers m_untouched;

    // The game is killed behind so many writes of its files, or the course has this letter.
    static constexpr char kSurvived = 's';
    std::optional<int> m_deadlyWrite;

    // Of a course by chance; 0 for those that are tried in order.
    unsigned m_seed = 0;
    const int m_mostFailures = readSetting("FAILURES", 1);

private:
    std::string courseFile() const { return writablePath() + "course.txt"; }

    std::string m_course;
    bool m_isOnCourse = false;
    bool m_diesOnReply = false;
};

// However its requests fail, a deed has counted once in the end, or not at all where the player knows.
TEST_P(Courses, CountOnce) {
    const std::size_t places = deed().endsBattle() ? kPlacesOfBattle : kPlaces;
    std::optional<SeparateRuns> runs(std::in_place);
    learnNumbers(*runs);
    if (const char* course = std::getenv("COURSE")) {
        runs.reset();
        return playAndJudge(course);
    }

    std::map<std::string, std::vector<std::string>> faults;
    // Where all would take too long.
    const int courses = readSetting("SEEDS", 0), first = readSetting("FIRST", 1);
    for (int seed = first; seed < first + courses; ++seed) {
        m_seed = seed;
        if (const std::string fault = tryApart(*runs, ""); !fault.empty())
            faults[fault].push_back(readCourse());
    }
    std::deque<std::pair<std::string, int>> open;
    if (courses == 0) open.emplace_back("", 0);
    for (; !open.empty(); open.pop_front()) {
        const auto [begin, failures] = open.front();
        const std::string fault = tryApart(*runs, begin);
        const std::string course = readCourse();
        if (!fault.empty()) faults[fault].push_back(course);
        if (failures == m_mostFailures) continue;
        for (std::size_t place = begin.size(); place < std::min(course.size(), places); ++place)
            for (const char choice : std::string(course[place] == 'c' ? "g" : "ltk"))
                open.emplace_back(course.substr(0, place) + choice, failures + 1);
    }
    for (const auto& [fault, courses] : faults)
        ADD_FAILURE() << courses.size() << " courses, as "
                      << std::ranges::min(courses, {}, &std::string::size) << ": " << fault;
}

INSTANTIATE_TEST_SUITE_P(Deeds, Courses, testing::ValuesIn(Deeds::choose("SellsMaterial")),
                         [](const auto& info) { return info.param->name + "_courses"; });

// Nor does it matter which of its files the killed game had written.
class DeadlyWrites : public Courses {};

TEST_P(DeadlyWrites, CountOnce) {
    SeparateRuns runs;
    learnNumbers(runs);
    // The first upload fails, or what COURSE says.
    const char* chosen = std::getenv("COURSE");
    const std::string course = chosen ? chosen : "t";
    // Until a file tells of the deed, it was none.
    bool isKept = false;
    std::string faults;
    constexpr int kMostWrites = 50;
    for (int write = 0; write < kMostWrites && readCourse().find(kSurvived) == std::string::npos; ++write) {
        m_deadlyWrite = write;
        const std::string fault = tryApart(runs, course);
        isKept |= fault.empty();
        if (isKept && !fault.empty()) faults += std::to_string(write) + " writes: " + fault + "; ";
    }
    EXPECT_TRUE(isKept);
    EXPECT_EQ(faults, "");
}

INSTANTIATE_TEST_SUITE_P(Deeds, DeadlyWrites, testing::ValuesIn(Deeds::choose("RaisesAllSkills")),
                         [](const auto& info) { return info.param->name + "_writes"; });

}  // namespace
}  // namespace Orvanta
