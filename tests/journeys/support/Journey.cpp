#include "journeys/support/Journey.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>

#include "app/start/GameApplication.h"
#include "app/start/GameIniter.h"
#include "app/start/PreloadBackgroundThread.h"
#include "app/title/LoadingCoverScene.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "engine/base/Missing.h"
#include "engine/events/EventDispatcher.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/DirectLink.h"
#include "journeys/support/InEnglish.h"
#include "journeys/support/RecordRules.h"
#include "journeys/support/Windows.h"
#include "journeys/support/leaveOutOwnNames.h"
#include "server/transport/WebServerWaitUI.h"
#include "support/readSetting.h"
#include "testing/Townsfolk.h"
#include "testing/phone/ChatService.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"
#include "testing/server/JsonText.h"
#include "testing/server/NewPlayer.h"
#include "testing/server/ServerFunctions.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

// The one that the title screen offers to who has played there.
constexpr int kServerId = 1;
constexpr float kLoadingPatience = 60;

// Who comes by the publisher has a longer name there.
std::string nameOnServer(const std::string& account) {
    const bool isThere =
        account.starts_with('@') || std::ranges::count(kTownsfolk, account, &Townsperson::account) > 0;
    return isThere ? account : "@tovix" + account;
}

// Real time passes while the game's threads work, but none of the game's.
void waitForThreads() {
    const LoadingCoverScene* cover = LoadingCoverScene::getCurrent();
    while (PreloadBackgroundThread::getInstance()->isLoading() || (cover && cover->isDataThreadWorking()))
        std::this_thread::sleep_for(std::chrono::microseconds(200));
}

// A process that splits off has none of them, not even to join.
void endThreads() {
    waitForThreads();
    PreloadBackgroundThread::getInstance()->join([](float) {});
    AsyncLoader::instance().waitUntilIdle();
    AsyncLoader::instance().stop();
}

// On a slow line most of the time is spent before the waiting indicator.
float chooseFrameLength() {
    constexpr float kWhileWaiting = 0.2f;
    static const bool s_isLineSlow = readSetting("JOURNEY_ANSWERS", 0) > 0;
    return s_isLineSlow && isWaiting() && !GameFrame::s_pCurFrame ? kWhileWaiting : Player::kJourneyFrame;
}

Journey* s_journey = nullptr;

}  // namespace

Journey& journey() {
    return *s_journey;
}

Journey::Journey() : m_missingChildren(endThreads) {
    s_journey = this;
}

Journey::~Journey() {
    s_journey = nullptr;
}

void Journey::SetUp() {
    static bool s_hasRun = false;
    Player::SetUp();
    if (std::exchange(s_hasRun, true))
        giveUp("Each journey needs a process of its own: run them by ctest", Place::current());
    // Meals and events have hours of the day.
    const char* zone = std::getenv("JOURNEY_ZONE");
    setenv("TZ", zone ? zone : "UTC", 1);
    tzset();
    setMissingListener([this](const std::string& text) { m_missing.insert(text); });
    startServer();
    m_missingChildren.beginWhenAsked();
    if (std::getenv("JOURNEY_PACKAGE")) {
        leaveOutOwnNames();
        expectMissing("");
    }
    if (const char* file = std::getenv("JOURNEY_EMPTY")) {
        put(file, "");
        expectMissing("");
    }
}

void Journey::TearDown() {
    m_missingChildren.end();
    endGame();
    ModuleUI::setParentLayer(nullptr);
    WebServerWaitUI::destroy();
    Player::TearDown();
    ModuleUI::destroy();
}

void Journey::startServer() {
    m_server = std::make_unique<GameServer>(writablePath() + "server", GameServer::Reach::direct);
    m_server->getAccounts().watcher = judgeChange;
    if (isPlayedInChinese()) m_server->speakChinese();
    if (std::getenv("JOURNEY_LEAN")) m_server->speakLeanly();
    if (const char* member = std::getenv("JOURNEY_WITHOUT")) m_server->leaveOut(member);
    m_server->writeSettings(writablePath());
    m_link = std::make_unique<DirectLink>(*m_server);
}

void Journey::endGame() {
    if (m_game && !HasFatalFailure()) look("end");
    m_game = nullptr;
    setMissingListener(nullptr);
    for (const std::string& text : m_missing) {
        const auto isNamed = [&](const std::string& words) { return text.find(words) != std::string::npos; };
        if (std::ranges::none_of(m_expectedMissing, isNamed)) ADD_FAILURE() << text;
    }
}

void Journey::launch() {
    if (getPictureFolder()) director().setView(View::create(View::Kind::headless, "", {}));
    director().setPaintsCapturesOnly(true);
    answerHttp([this](const HttpRequest& request, const auto& answer) { m_link->send(request, answer); });
    using Language = LocaleManager::Language;
    LocaleManager::getInstance()->setLanguage(isPlayedInChinese() ? Language::chinese : Language::english);
    PublisherSdk::instance().install();
    ChatService::instance().install();
    m_game = std::make_unique<GameApplication>();
    m_game->onLaunch();
    nextFrame();
}

void Journey::tryWithoutEachChild(const std::function<void()>& play) {
    m_missingChildren.begin();
    play();
    m_missingChildren.end();
}

void Journey::nextFrame() {
    m_missingChildren.countFrame();
    waitForThreads();
    m_link->deliverDue();
    step(1, m_drawFrameLength ? m_drawFrameLength() : chooseFrameLength());
    expectTapsToCount();
}

// Whoever takes them gives them back.
void Journey::expectTapsToCount() {
    // After a nap, until the record is there.
    constexpr int kLongestHold = 100;
    if (!ModuleUI::s_parentLayer) return;
    const WebServerWaitUI& holder = *WebServerWaitUI::getUI();
    m_framesHeld = holder.isRunning() && holder.getRequestCount() == 0 ? m_framesHeld + 1 : 0;
    if (m_framesHeld > kLongestHold) giveUp("No tap counts, and nothing is under way", Place::current());
}

void Journey::skipPrologue() {
    FileUtils::instance().writeValueMap("has_show_login.cache", {{"has_show_login", Value(1)}});
}

void Journey::chooseAccount(const std::string& account) {
    m_account = account;
    PublisherSdk::instance().chooseAccount(account);
}

void Journey::enterAs(const std::string& account, const Preparation& prepare) {
    chooseAccount(account);
    if (prepare) changeOnServer(prepare);
    skipPrologue();
    launch();
    logIn();
}

void Journey::logIn() {
    constexpr const char* kLogin = "sdk-login-btn";
    constexpr const char* kStart = "ServerSelectNode/StartBtn";
    server().getAccounts().rememberServer(nameOnServer(m_account), kServerId);
    waitUntil([&] { return isShown(kLogin) || isShown(kStart); }, kLoadingPatience);
    if (isShown(kLogin)) tapHastily(kLogin);
    tapHastily(kStart);
    waitUntil([] { return !LoadingCoverScene::getCurrent() && director().events().areTouchesEnabled(); },
              kLoadingPatience);
    look("entered");
}

void Journey::logOut() {
    PublisherSdk::instance().refusedLogins = 1;
    GameIniter::getInstance()->relogin("");
    waitUntil([] { return LoadingCoverScene::getCurrent() && LoadingCoverScene::getCurrent()->isRunning(); },
              kLoadingPatience);
}

void Journey::logInAgain() {
    logOut();
    logIn();
}

void Journey::logInWith(const Preparation& change) {
    changeOnServer(change);
    logInAgain();
}

void Journey::changeAccount(const std::string& account) {
    chooseAccount(account);
    logInAgain();
}

void Journey::inEarlierRun(const std::function<void()>& play) {
    std::fflush(nullptr);
    const pid_t run = fork();
    if (run == 0) {
        try {
            play();
        } catch (const testing::AssertionException&) {
            // Reported already; the run must not go on into the rest of the test.
        }
        m_missingChildren.end();
        endGame();
        std::fflush(nullptr);
        _exit(HasFailure());
    }
    int status = -1;
    waitpid(run, &status, 0);
    if (WIFSIGNALED(status))
        giveUp(std::string("The earlier run ended by ") + strsignal(WTERMSIG(status)), Place::current());
    if (status != 0) giveUp("The earlier run failed", Place::current());
    clock_control::advance(3600);
    startServer();
}

void put(const std::string& name, const std::string& text) {
    FileUtils::instance().createDirectory(std::filesystem::path(name).parent_path());
    FileUtils::instance().writeFile(name, text);
}

GameRecord& record() {
    return *GameRecord::getInstance();
}

int gold() {
    return record().m_saveGold;
}

int copper() {
    return record().m_saveCopper;
}

int countOf(const std::string& itemId) {
    return record().getItemInfoItemCount(itemId);
}

int teamPower() {
    return record().getVisualBattlePoint(false);
}

bool hasNotice(const std::string& key) {
    return NoticeManager::getInstance()->isShowNotice(key);
}

void winStages(Value& player, int count) {
    player["recordInfos"] = ValueMap();
    for (int number = 1; number <= count + 1; ++number) {
        const std::string name = "stage" + std::to_string(number);
        const bool isWon = number <= count;
        player["recordInfos"][name] = ValueMap{{"stageName", name},
                                               {"enterCount", isWon ? 1 : 0},
                                               {"passLevel", isWon ? 3 : -1},
                                               {"eventId", -1}};
    }
    player["maxStageIdx"] = count;
    player["maxSectionIdx"] = count / 10;
}

void climbTo(Value& player, int floor, int best, const Climbers& team) {
    ValueList slots;
    for (const auto& [hero, isFree, health] : team)
        slots.push_back(
            ValueMap{{"trpRoleIdx", hero}, {"trpIsCanChooseRole", isFree}, {"trpHpPercent", health}});
    player["rcTowerParam"] =
        ValueList{ValueMap{{"tpFloorIdx", floor}, {"tpRoleIdx", 0}, {"tpRoleParam", slots}}};
    player["rcTowerMaxPassedFloorIdx"] = best;
}

void Journey::changeNumber(const std::string& id, double value) {
    constexpr char kFile[] = "data/common/commonFloatFactor.json";
    ValueList numbers = valueOfJson(FileUtils::instance().readFile(kFile)).asList();
    const auto row =
        std::ranges::find_if(numbers, [&](Value& number) { return number["id"].asString() == id; });
    if (row == numbers.end()) giveUp("No such number: " + id, Place::current());
    (*row)["value"] = value;
    put(kFile, jsonOfValue(numbers));
}

void Journey::skipTime(double seconds) {
    clock_control::advance(seconds);
    nextFrame();
}

void Journey::failOnServer(const std::string& function, const std::string& fault) {
    ServerFault parsed;
    if (!fault.empty() && !ServerFault::parse(fault, parsed))
        giveUp("No such fault: " + fault, Place::current());
    server().fail(function, parsed);
}

void Journey::setLatency(std::function<double()> draw) {
    m_link->setLatency(std::move(draw));
}

int Journey::countCalls(const std::string& function) const {
    return m_server->countCalls(function);
}

Value Journey::onServer(const std::string& account) {
    const std::string name = nameOnServer(account.empty() ? m_account : account);
    const Value player = server().getAccounts().loadPlayer(name, kServerId);
    return player.isNone() ? newPlayer(name, kServerId) : player;
}

void Journey::changeOnServer(const Preparation& change, const std::string& account) {
    Value player = onServer(account);
    change(player);
    server().getAccounts().savePlayer(nameOnServer(account.empty() ? m_account : account), kServerId, player);
}

void Journey::askWithoutWindows() {
    m_link->stopComparing();
}

bool Journey::hasNews() const {
    return m_link->hasNews();
}

void Journey::bringHazel() {
    const auto makeHazel = [veteran = onServer("veteran")](Value& player) {
        const Value recordId = player["record_id"];
        player = veteran;
        player["record_id"] = recordId;
        player["recordName"] = "Hazel";
    };
    changeOnServer(makeHazel, "other");
}

std::string Journey::callAs(const std::string& account, const std::string& function,
                            const ValueMap& request) {
    return actAs(account, [&](ServerCall& call) {
        call.function = function;
        call.request = request;
        ServerFunctions::find(function)(call);
    });
}

std::string Journey::actAs(const std::string& account, const std::function<void(ServerCall&)>& deed) {
    ServerCall call(server().getAccounts(), "", "");
    call.login(nameOnServer(account), kServerId);
    const Refusal outcome = GameServer::carryOut(call, deed);
    if (outcome.code == ReturnCodes::RET_OK) return "done";
    return outcome.text.empty() ? outcome.code : outcome.text;
}

}  // namespace Orvanta
