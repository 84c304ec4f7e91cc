// The desktop program stands in for the phone: for its language and its services. Before the engine's options
// it takes `--player NAME`, and logs in as that one, and `--match-port N`, where two games meet for a live
// match.
#include "app/start/GameApplication.h"
#include "config/LocaleManager.h"
#include "testing/phone/BluetoothMatchService.h"
#include "testing/phone/ChatService.h"
#include "testing/phone/PublisherSdk.h"

using namespace Orvanta;

int main(int argc, char** argv) {
    for (; argc > 2; argc -= 2, argv += 2) {
        const std::string_view option = argv[1];
        if (option == "--player")
            PublisherSdk::instance().chooseAccount(argv[2]);
        else if (option == "--match-port")
            BluetoothMatchService::instance().port = std::atoi(argv[2]);
        else
            break;
    }
    RunOptions options;
    options.name = "orvanta";
    options.logFile = "game.log";
    if (!options.parse(argc, argv)) return 2;
    LocaleManager::getInstance()->setLanguage(LocaleManager::Language::english);
    PublisherSdk::instance().install();
    ChatService::instance().install();
    BluetoothMatchService::instance().install();
    runApplication(std::make_unique<GameApplication>(), options);
}
