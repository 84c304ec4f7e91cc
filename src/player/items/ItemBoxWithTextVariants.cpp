#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

constexpr Vec2 kEquipedPlace{-29, 28};
constexpr Vec2 kUpperRight{26, 26};

template <class T>
T* addPart(ItemBoxWithText* box, T* part, const std::string& name, const Vec2& position = {}) {
    part->setPosition(position);
    box->addChild(part, 0, name);
    return part;
}

Sprite* addSprite(ItemBoxWithText* box, const std::string& name, const std::string& file,
                  const Vec2& position = {}) {
    Sprite* sprite = addPart(box, Sprite::create(), name, position);
    if (!file.empty()) sprite->setPicture(file);
    return sprite;
}

void addBackground(ItemBoxWithText* box) {
    addSprite(box, "Bg", "UI/Common/UI_FrameBg1.png");
}

void addIcon(ItemBoxWithText* box) {
    addSprite(box, "Icon", "");
}

void addFrame(ItemBoxWithText* box, const std::string& file = "") {
    addSprite(box, "Frame", file)->setContentSize({108, 108});
}

Node* addStars(ItemBoxWithText* box) {
    return addPart(box, Node::create(), "StarNode", {0, -39.2f});
}

void addEquipedMark(ItemBoxWithText* box) {
    addSprite(box, "equipedEffect", "UI/Common/UI_Bq.png", kEquipedPlace);
}

OrvantaRichLabel* addLabel(ItemBoxWithText* box, const std::string& name, float fontSize, const Vec2& anchor,
                           const Vec2& position) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, 0);
    label->setDefaultOutLineSize(3);
    label->setAnchorPoint(anchor);
    return addPart(box, label, name, position);
}

void addCount(ItemBoxWithText* box, float x) {
    addLabel(box, "TextIn", 24, {1, 0}, {x, -50})->setVisible(false);
}

ItemBoxWithText* finishedWithoutNames(ItemBoxWithText* box) {
    box->setHasLabelName(false);
    box->setHasLabelNameRight(false);
    box->initAfterCSBLoaded();
    return box;
}

ItemBoxWithText* finished(ItemBoxWithText* box) {
    box->initAfterCSBLoaded();
    return box;
}

}  // namespace

ItemBoxWithText* ItemBoxWithText::createForPrefight(bool iconAboveFrame) {
    ItemBoxWithText* box = create();
    addBackground(box);
    if (iconAboveFrame) addFrame(box);
    addIcon(box);
    if (!iconAboveFrame) addFrame(box);
    addLabel(box, "perLabel", 22, {1, 0.5f}, {43, 35});
    addStars(box)->setScale(0.5f);
    addCount(box, 46);
    addSprite(box, "x2Icon", "UI/Common/UI_FramebqX2.png", {19, 19})->setVisible(false);
    addPart(box, Node::create(), "spotNode", {1, 47});
    return finishedWithoutNames(box);
}

ItemBoxWithText* ItemBoxWithText::createForBagList() {
    ItemBoxWithText* box = create();
    addBackground(box);
    addIcon(box);
    addFrame(box);
    addStars(box);
    addCount(box, 46);
    addEquipedMark(box);
    addSprite(box, "tzIcon", "UI/Common/UI_Tz.png", kUpperRight)->setVisible(false);
    addPart(box, Button::create("UI/Common/UI_Bq2.png"), "redBtn", kUpperRight)->setVisible(false);
    return finishedWithoutNames(box);
}

ItemBoxWithText* ItemBoxWithText::createForEquipList() {
    ItemBoxWithText* box = create();
    addSprite(box, "CheckedEffect", "")->setScale(1.22f);
    addBackground(box);
    addFrame(box);
    addIcon(box);
    addStars(box);
    addEquipedMark(box);
    return box;
}

ItemBoxWithText* ItemBoxWithText::createForMissionList() {
    ItemBoxWithText* box = create();
    addBackground(box);
    addIcon(box);
    addFrame(box, "UI/Common/Deploy_Jiesuo.png");
    addStars(box);
    return finished(box);
}

ItemBoxWithText* ItemBoxWithText::createForSignInList() {
    ItemBoxWithText* box = create();
    addBackground(box);
    addIcon(box);
    addFrame(box, "UI/Common/UI_Frame2.png");
    addStars(box);
    addSprite(box, "getEffect", "UI/Common/hsd.png")->setVisible(false);
    addCount(box, 43);
    return finished(box);
}

ItemBoxWithText* ItemBoxWithText::createWithFiles(const std::string& icon, const std::string& background,
                                                  int count) {
    return createWithSprites(Sprite::create(icon), Sprite::create(background), count);
}

ItemBoxWithText* ItemBoxWithText::createWithFrameNames(const std::string& icon, const std::string& background,
                                                       int count) {
    return createWithSprites(Sprite::createWithFrameName(icon), Sprite::createWithFrameName(background),
                             count);
}

ItemBoxWithText* ItemBoxWithText::createWithFrames(SpriteFrame* icon, SpriteFrame* background, int count) {
    return createWithSprites(Sprite::createWithFrame(icon), Sprite::createWithFrame(background), count);
}

ItemBoxWithText* ItemBoxWithText::createWithSprites(Sprite* icon, Sprite* background, int count) {
    if (!icon || !background) return nullptr;
    ItemBoxWithText* box = create();
    box->m_icon = icon;
    box->m_bg = background;
    box->addChild(background);
    box->addChild(icon, 1);
    box->m_outLabel = TTFLabelHelper::create("", 24, TextAlign::start, 0);
    box->m_outLabel->setAnchorPoint({0, 0});
    box->m_outLabel->setPosition(background->getContentSize().width * 1.05f, 0);
    box->addChild(box->m_outLabel);
    box->setInnerNum(count);
    return box;
}

}  // namespace Orvanta
