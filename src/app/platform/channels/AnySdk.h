#pragma once

#include <map>
#include <memory>
#include <string>

// The plug-in framework of some channels, as much of it as the game uses. It calls its listeners on the main
// thread. A build without the framework finds no plug-ins.
namespace anysdk::framework {

using ProductInfo = std::map<std::string, std::string>;
using ProductTable = std::map<std::string, ProductInfo>;

class PayResultListener {
public:
    virtual ~PayResultListener() = default;
    // 0: paid, 1: not paid; there are others.
    virtual void onPayResult(int code, const std::string& message, const ProductInfo& info) = 0;
    // What is on sale, by the products' ids.
    virtual void onRequestResult(int, const std::string&, const ProductTable&) {}
};

class UserActionListener {
public:
    virtual ~UserActionListener() = default;
    virtual void onActionResult(int code, const std::string& message) = 0;
};

class UserPlugin {
public:
    virtual ~UserPlugin() = default;
    virtual void setActionListener(UserActionListener* listener) = 0;
    virtual void login() = 0;
    virtual bool isFunctionSupported(const std::string& name) = 0;
    virtual void callFunction(const std::string& name) = 0;
};

class IapPlugin {
public:
    virtual ~IapPlugin() = default;
    virtual void setResultListener(PayResultListener* listener) = 0;
    virtual void payForProduct(const ProductInfo& info) = 0;
    // Of its last payment.
    virtual std::string getOrderId() = 0;
};

// Names a build to the framework.
struct Credentials {
    std::string appKey;
    std::string appSecret;
    std::string privateKey;
    std::string oauthAddress;
};

class AgentManager {
public:
    static AgentManager& getInstance();
    // Null: there is no framework.
    static void setInstance(std::unique_ptr<AgentManager> manager);
    virtual ~AgentManager() = default;

    virtual void init(const Credentials&) {}
    virtual void loadAllPlugins() {}
    // Null without one. The framework owns its plug-ins.
    virtual UserPlugin* getUserPlugin() { return nullptr; }
    virtual std::map<std::string, IapPlugin*> getIapPlugins() { return {}; }
    virtual std::string getChannelId() { return ""; }
};

}  // namespace anysdk::framework
