#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class ConfirmNoticeLayer;

// A question that names a price.
struct PriceQuestion {
    // Of now.
    std::function<int()> getPrice;
    std::function<std::string(int price)> getText;
    // May be empty.
    std::function<void(ConfirmNoticeLayer& question, int price)> dress = nullptr;
    std::function<void(int price)> pay;
};

// The player pays no more than he has agreed to: a price that rose under the question is asked anew.
void askToPay(const PriceQuestion& question);

}  // namespace Orvanta
