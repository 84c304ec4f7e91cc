#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Value.h"
#include "record/json/Json.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/Silence.h"

namespace Orvanta {

// Server functions by their name.
class WebServersCustom : public ReturnCodes {
public:
    using CustomHook =
        std::function<void(const std::string& name, const Value& value, const std::string& messageId)>;
    // One at a time. What its reply carries besides the result goes to the hooks.
    static void sendCustomMsg(const std::string& messageId, const Value& value,
                              const Done<const Value&>& done);
    static void sendCustomMsg(const std::string& functionName, const ValueMap& values,
                              const Done<const Value&>& done, bool usesPaymentServer = false);
    // The whole reply and its code. With the flag a failure is shown, to be sent again.
    static void reqManualEx(const std::string& functionName, const ValueMap& values,
                            const Done<const JsonDocument&, const std::string&>& done, bool isRetrying,
                            const std::optional<Silence>& silence = {});
    static void reqManual(const std::string& functionName, const ValueMap& values,
                          const Done<const JsonValue&, const std::string&>& done, bool isRetrying,
                          const std::optional<Silence>& silence = {});
    // Called for each entry of this name; answers what removes the hook. Safe before `main`.
    static int addCustomHook(const std::string& name, const CustomHook& hook);
    static void removeCustomHook(const std::string& name, int id);
};

}  // namespace Orvanta
