#include "stages/UnbuiltScene.h"

#include "app/loading/LoadingUI.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/windows/ModuleUI.h"
#include "engine/scene/Scene.h"

namespace Orvanta {

Scene* UnbuiltScene::createScene(const std::string& name) {
    Scene* scene = Scene::create();
    scene->addChild(createObject<UnbuiltScene>(name));
    return scene;
}

bool UnbuiltScene::init(const std::string& name) {
    Label* label = TTFLabelHelper::create(name, 60, TextAlign::center, 0);
    label->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    addChild(label);

    LoadingUI* loading = LoadingUI::getInstance();
    addChild(loading);
    loading->startAction();
    loading->setIsComplete(true, 1, 0);
    return true;
}

void UnbuiltScene::onEnter() {
    StateEnableModuleUI::onEnter();
    ModuleUI::setParentLayer(this);
}

}  // namespace Orvanta
