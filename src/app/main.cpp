// The desktop program stands in for the phone: for its language and its publisher's SDK. Beside the engine's
// options it takes `--player NAME`, first of all, and logs in as that one.
#include "app/start/GameApplication.h"
#include "config/LocaleManager.h"
#include "testing/phone/ChatService.h"
#include "testing/phone/PublisherSdk.h"

using namespace Orvanta;

int main(int argc, char** argv) {
    if (argc > 2 && std::string_view(argv[1]) == "--player") {
        PublisherSdk::instance().chooseAccount(argv[2]);
        argc -= 2;
        argv += 2;
    }
    RunOptions options;
    options.name = "orvanta";
    options.logFile = "game.log";
    if (!options.parse(argc, argv)) return 2;
    LocaleManager::getInstance()->setLanguage(LocaleManager::Language::english);
    PublisherSdk::instance().install();
    ChatService::instance().install();
    runApplication(std::make_unique<GameApplication>(), options);
}
