// The desktop program stands in for the phone: for its language and its services. options.txt has its options
// and the engine's.
#include "app/start/GameApplication.h"
#include "config/LocaleManager.h"
#include "testing/phone/AutoplayApplication.h"
#include "testing/phone/BluetoothMatchService.h"
#include "testing/phone/ChatService.h"
#include "testing/phone/PublisherSdk.h"

using namespace Orvanta;

namespace {

using Options = std::map<std::string, std::string>;

// Leaves the engine's.
Options takeOwnOptions(int& argc, char** argv) {
    // Every option here takes a value. Those not given stay empty, except the language, which is
    // "en".
    Options options{
        {"--player", ""}, {"--match-port", ""}, {"--autoplay", ""}, {"--pictures", ""}, {"--language", "en"}};
    int left = 0;
    // Packs the remaining arguments to the front in place: "game --player a --x 1" leaves "game
    // --x 1" and a count of 3. One of these options at the very end has no value, so it stays for
    // the engine's parser.
    for (int i = 0; i < argc; ++i) {
        const auto own = options.find(argv[i]);
        if (own != options.end() && i + 1 < argc)
            own->second = argv[++i];
        else
            argv[left++] = argv[i];
    }
    argc = left;
    return options;
}

// Null for a plan that doesn't exist.
std::unique_ptr<Application> createApplication(Options& options) {
    const std::string& name = options["--autoplay"];
    if (name.empty()) return std::make_unique<GameApplication>();
    if (name != "tape" && name != "game") return nullptr;
    const auto plan = name == "tape" ? AutoplayRun::Plan::tape : AutoplayRun::Plan::game;
    // The plan brings its own account; main handles --player later, so an account named there is
    // chosen after this one.
    PublisherSdk::instance().chooseAccount(AutoplayRun::getAccount(plan));
    return std::make_unique<AutoplayApplication>(plan, options["--pictures"]);
}

// The file is pasted in as the initializer, so it must hold string literals.
constexpr char kOptions[] =
#include "app/options.txt"
    ;

bool explain(int argc, char** argv) {
    // Help is recognized only as the first argument.
    const std::string option = argc > 1 ? argv[1] : "";
    if (option != "--help" && option != "-h") return false;
    std::printf(
        "usage: game [OPTION]...\n%s\n  --package DIR          what the game plays: the folder \"package\"\n",
        kOptions);
    return true;
}

// Gives the exit code for a start that can't go on, the same as for options that don't parse.
int refuse(const std::string& why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    return 2;
}

}  // namespace

int main(int argc, char** argv) {
    if (explain(argc, argv)) return 0;
    // These must be taken out before the engine parses the rest, or it would meet options that
    // aren't its own.
    Options own = takeOwnOptions(argc, argv);
    RunOptions options = GameApplication::options();
    if (!options.parse(argc, argv)) return 2;
    std::unique_ptr<Application> application = createApplication(own);
    if (!application) return refuse("--autoplay takes \"tape\" or \"game\".");
    if (own["--language"] != "en" && own["--language"] != "ch")
        return refuse("--language takes \"en\" or \"ch\".");
    if (!options.openFolders())
        return refuse("Nothing can be written to " + options.writablePath +
                      ": --writable DIR takes another folder.");
    if (!GameApplication::hasData()) return refuse("There is no game data in " + options.packagePath + ".");
    // An unattended fight takes the same steps on a busy machine as on an idle one.
    if (!own["--autoplay"].empty()) options.frameTime = 1.0f / 30;
    if (!own["--player"].empty()) PublisherSdk::instance().chooseAccount(own["--player"]);
    // The port is tried only when one is named.
    if (!own["--match-port"].empty() && !BluetoothMatchService::instance().meetAt(own["--match-port"]))
        return refuse("Port " + own["--match-port"] + " can't be used: --match-port N takes another.");
    // With "ch" the locale manager's language is left as it is.
    if (own["--language"] == "en")
        LocaleManager::getInstance()->setLanguage(LocaleManager::Language::english);
    // The services are installed after the account and port are settled, and before the
    // application runs.
    PublisherSdk::instance().install();
    ChatService::instance().install();
    BluetoothMatchService::instance().install();
    // The application is handed over here and must not be used afterwards.
    runApplication(std::move(application), options);
}
