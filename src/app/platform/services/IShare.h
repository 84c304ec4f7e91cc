#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Orvanta {

// The way to the phone's sharing service. A phone's build installs a subclass; this one shares nothing.
class IShare {
public:
    enum class RetCode : int { success = 0, failure = 1 };
    using Done = std::function<void(int code, const char* message)>;

    static IShare* getInstance();
    static void setInstance(std::unique_ptr<IShare> instance);
    static void destroy() { setInstance(nullptr); }
    virtual ~IShare() = default;

    // Answers on the main thread; any code but 0 is a failure.
    virtual void share(const std::map<std::string, std::string>& parameters, const Done& done);
    virtual void auth() {}
    virtual bool isAuth() { return true; }

    // The service has ended a share. Any thread.
    void onShareResult(RetCode code, const std::string& message);
    void notifyObservers(int code);

private:
    Done m_done;
};

}  // namespace Orvanta
