#include "app/GameApplication.h"

int main(int argc, char** argv) {
    engine::RunOptions options;
    options.name = "orvanta";
    if (!options.parse(argc, argv)) return 2;
    engine::runApplication(std::make_unique<Orvanta::GameApplication>(), options);
}
