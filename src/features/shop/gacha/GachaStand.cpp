#include "features/shop/gacha/GachaStand.h"

#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/RandomIndex.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ChildBinder.h"
#include "core/text/NumberTexts.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "features/shop/gacha/GachaKind.h"
#include "record/FreeDraws.h"

namespace Orvanta {

namespace {

constexpr int kDrawsToGuarantee = 10;
constexpr float kLightTime = 1.5f;

const FreeDraws& freeDraws() {
    return *FreeDraws::getInstance();
}

int readPrice(const GachaKind& kind, int times) {
    const bool isVipTen = kind.type == GachaType::Vip && times > 1;
    const int missing = isVipTen ? readPrice(GachaKind::of(GachaType::Rare), times) : 1;
    return getWholeParam(kind.getOffer(times).priceKey, missing);
}

void playOneOf(const std::string& sounds) {
    if (sounds.empty()) return;
    const std::vector<std::string> names = splitToStringVector(sounds, ",");
    audio_utils::playUISound(names[randomIndex(names.size())]);
}

}  // namespace

GachaStand::GachaStand(GachaType type, Node& root)
    : m_kind(GachaKind::of(type)), m_onePrice(readPrice(m_kind, 1)), m_tenPrice(readPrice(m_kind, 10)) {
    ButtonWithLabel* tenBtn = nullptr;
    const ChildBinder children(&root);
    children(&m_singleBtn, m_kind.one.button)(&tenBtn, m_kind.ten.button);
    children(&m_summoner, std::string("ActionNode/") + m_kind.summoner)(&m_light, m_kind.light);
    children(&m_countdownLabel, m_kind.countdownLabel);
    m_kind.mustGetLabel ? children(&m_mustGetLabel, m_kind.mustGetLabel)
                        : children(&m_freeTimesLabel, "normalFreeTimesLabel");

    for (ButtonWithLabel* button : {m_singleBtn, tenBtn})
        button->setColorType(ButtonWithLabel::ColorType::red);
    showPrice(*m_singleBtn, 1);
    showPrice(*tenBtn, 10);
}

bool GachaStand::hasFreeDraw() const {
    return freeDraws().isFree(m_kind.type);
}

void GachaStand::_refreshNormalGachaFreeTimes() {
    const auto& [left, most] = std::tie(freeDraws().left, freeDraws().most);
    if (m_freeTimesLabel)
        m_freeTimesLabel->setString(left > 0 ? localized("id_normalFreeTimes_%d_%d", left, most) : "");
}

void GachaStand::showGuarantee(int draws) {
    m_leftMustGetTimes = clampToInt(std::int64_t{kDrawsToGuarantee} - draws);
    m_mustGetText = localized(m_kind.mustGetKey, std::to_string(m_leftMustGetTimes));
    m_mustGetLabel->setString(m_mustGetText);
}

void GachaStand::advanceGuarantee(int draws) {
    showGuarantee(draws);
    if (m_leftMustGetTimes > 1) return;
    m_mustGetText += localized(m_kind.nextMustGetKey);
    m_mustGetLabel->setString(m_mustGetText);
}

void GachaStand::_showProcessAni(const std::function<void()>& onDone) {
    audio_utils::playUISound("GachaGet");
    playOneOf(getStringParam(m_kind.soundsKey));
    playToEvent(*m_summoner, "Call", "showResult", [summoner = m_summoner, light = m_light, onDone] {
        summoner->getAnimation()->play("Idle", -1, 1);
        light->setGlobalZOrder(1500);
        light->setVisible(true);
        light->getAnimation()->playWithIndex(0);
        light->runAction(actions::sequence({actions::delay(kLightTime), actions::call(onDone)}));
    });
}

void GachaStand::showPrice(ButtonWithLabel& button, int times) const {
    button.setImageAndCast(localized(m_kind.getOffer(times).labelKey), m_kind.coin,
                           createCoinString(getPrice(times)));
}

void GachaStand::showFreeDraw() {
    const int secondsLeft = freeDraws().getWait(m_kind.type);
    const bool isWaiting = secondsLeft > 0;
    m_countdownLabel->setVisible(isWaiting);
    if (isWaiting)
        m_countdownLabel->setString(localized("id_gc_free_leftTime_%s", getCommonTimeStrHMS(secondsLeft)));
    if (m_freeTimesLabel) m_freeTimesLabel->setVisible(!isWaiting);
    if (std::exchange(m_showsFree, hasFreeDraw()) == hasFreeDraw()) return;
    m_showsFree ? m_singleBtn->setBtnLabelString(localized("Free")) : showPrice(*m_singleBtn, 1);
}

}  // namespace Orvanta
