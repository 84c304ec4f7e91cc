#pragma once

#include "journeys/weeks/Errands.h"
#include "journeys/weeks/GiftBook.h"

namespace Orvanta {

// An ordinary account that pays, and takes all that the game offers it for that.
class PayingPlayer : public DailyPlayer {
public:
    void SetUp() override;
    void onChange(const ServerCall& call, const Value& before, const Value& after) override {
        getBook().note(call, before, after);
    }

    static std::vector<std::string> listProducts();
    // From the town and back.
    void pay(const std::string& product);
    // Once the pay screen has taken the money, before the game hears of it.
    virtual void onPaid() {}

    // Signs in, takes part in one event, and then claims until nothing waits. The calendar's chests do, for
    // the end of its month.
    void playDay();
    void run(const std::vector<Errand>& errands);
    static bool isOpen(const Errand& errand);

    GiftBook getBook() const { return GiftBook(writablePath() + "gifts"); }
    // He has nothing left to claim.
    void expectPromisesKept();

private:
    void takePartOnce();

    std::string m_product;
};

}  // namespace Orvanta
