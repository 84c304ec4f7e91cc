#pragma once

namespace Orvanta {

// The kinds of toast, ready to fade as a whole; null when their files are missing.
Node* createItemToast(const std::string& itemId, int count);
Node* createMoneyToast(const std::string& prefix, const std::string& currencyKey, int amount);
Node* createTextToast(const std::string& text, int rate);

}  // namespace Orvanta
