#include "app/start/GameApplication.h"
#include "testing/phone/PublisherSdk.h"

int main(int argc, char** argv) {
    engine::RunOptions options;
    options.name = "orvanta";
    if (!options.parse(argc, argv)) return 2;
    Orvanta::PublisherSdk::instance().install();
    engine::runApplication(std::make_unique<Orvanta::GameApplication>(), options);
}
