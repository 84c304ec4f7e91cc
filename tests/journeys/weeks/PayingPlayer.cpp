#include "journeys/weeks/PayingPlayer.h"

#include "config/tables/getWholeParam.h"
#include "journeys/weeks/PromiseJudge.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

bool drawTwice(DailyPlayer&) {
    drawInTavern("Btn2");
    if (gold() >= getWholeParam("gacha_price_d", 0)) drawInTavern("Btn4");
    return true;
}

bool greetArena(DailyPlayer&) {
    visitArena();
    return true;
}

const std::vector<Errand> kEvents{
    {FuncUIType::RandomShop, goShopping},       {FuncUIType::Gacha, drawTwice},
    {std::nullopt, drawTheLimitedOne},          {FuncUIType::ArenaPvp, greetArena},
    {FuncUIType::Guild, hitTheGuildBoss},       {FuncUIType::PubBoss, hitTheWorldBoss},
    {FuncUIType::WorldMatch, joinTheWorldMatch}};

}  // namespace

void PayingPlayer::SetUp() {
    DailyPlayer::SetUp();
    PublisherSdk::instance().onPayment = [this] {
        getBook().note(PromiseJudge::kPayment + m_product, {{}, now()});
        onPaid();
    };
}

std::vector<std::string> PayingPlayer::listProducts() {
    std::vector<std::string> products;
    for (Value& product : readOwnRows("products")) products.push_back(product["itemId"].asString());
    return products;
}

void PayingPlayer::pay(const std::string& product) {
    m_product = product;
    buy(product);
}

void PayingPlayer::playDay() {
    const int day = today();
    signIn(*this);
    run(kPaid);
    takePartOnce();
    run(kGifts);
    // Midnight brings the next ones.
    if (today() != day) return playDay();
    PromiseJudge::expectNothingWaits(own());
    getBook().note(PromiseJudge::kDayDone, {{}, now()});
}

void PayingPlayer::expectPromisesKept() {
    PromiseJudge(getBook(), own()).expectKept();
}

void PayingPlayer::run(const std::vector<Errand>& errands) {
    for (const Errand& errand : errands)
        if (isOpen(errand)) errand.run(*this);
}

bool PayingPlayer::isOpen(const Errand& errand) {
    return !errand.function || record().getFuncIsUnlock(*errand.function);
}

// In one event a day, so that no day gets long.
void PayingPlayer::takePartOnce() {
    const auto done = getBook().read();
    for (int event = 0; event < std::ssize(kEvents); ++event) {
        const std::string name = "takes part in event " + std::to_string(event);
        if (done.contains(name) || !isOpen(kEvents[event])) continue;
        getBook().note(name, {{}, now()});
        kEvents[event].run(*this);
        return;
    }
}

}  // namespace Orvanta
