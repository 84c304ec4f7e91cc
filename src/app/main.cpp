#include "app/DemoScene.h"
#include "core/registReaders.h"
#include "engine/director/Director.h"
#include "engine/platform/Application.h"
#include "engine/text/Label.h"

namespace Orvanta {
namespace {

class DemoApplication : public Application {
public:
    bool onLaunch() override {
        Director& director = Director::instance();
        director.setView(View::create(wantedViewKind(), "My Game", contextAttributes()));
        Label::setSystemFontFile("fonts/wqy-microhei.ttc");
        registReaders();
        Scene* scene = DemoScene::create();
        if (scene) director.replaceScene(scene);
        return scene;
    }
    void onBackground() override { Director::instance().stopAnimation(); }
    void onForeground() override { Director::instance().startAnimation(); }
};

}  // namespace
}  // namespace Orvanta

int main(int argc, char** argv) {
    engine::RunOptions options;
    options.name = "orvanta";
    if (!options.parse(argc, argv)) return 2;
    engine::runApplication(std::make_unique<Orvanta::DemoApplication>(), options);
}
