#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <tuple>
#include <variant>
#include <vector>

namespace engine {

class JavaMachine;

using JavaBytes = std::vector<unsigned char>;
using JavaArgument = std::variant<std::string, int, bool, JavaBytes, float>;
using JavaResult = std::variant<std::monostate, std::string, int, bool>;
using JavaArguments = std::vector<JavaArgument>;

// Static Java methods by class path, name and signature. Any thread. Without Java a table of functions
// answers; a missing method gives the caller's default, as does one whose signature doesn't fit the call.
class JavaBridge {
public:
    static JavaBridge& instance();

    bool has(const std::string& classPath, const std::string& method, const std::string& signature) const;
    void callVoid(const std::string& classPath, const std::string& method, const std::string& signature,
                  const JavaArguments& arguments = {});
    bool callBool(const std::string& classPath, const std::string& method, const std::string& signature,
                  const JavaArguments& arguments, bool fallback);
    int callInt(const std::string& classPath, const std::string& method, const std::string& signature,
                const JavaArguments& arguments, int fallback);
    std::string callText(const std::string& classPath, const std::string& method,
                         const std::string& signature, const JavaArguments& arguments,
                         const std::string& fallback);

    // The stand-in table.
    using Function = std::function<JavaResult(const JavaArguments&)>;
    void setFunction(const std::string& classPath, const std::string& method, const std::string& signature,
                     Function function);
    void clearFunctions();

    struct Call {
        std::string classPath, method, signature;
        JavaArguments arguments;
    };
    // The newest 1000 that went to the table, in order.
    std::vector<Call> recentCalls() const;
    void clearCalls();

    // Calls real Java from now on; `anyClass` is a path of the app's own, to find its class loader.
    void useJavaVm(void* javaVm, const std::string& anyClass);
    // Back to the table; the machine itself is left alone.
    void releaseJavaVm();

private:
    using Key = std::tuple<std::string, std::string, std::string>;

    JavaBridge();
    ~JavaBridge();
    template <class Result>
    Result call(const Call& call, const char* resultKind, Result fallback);
    JavaResult answer(const Call& call);

    mutable std::mutex m_lock;
    std::map<Key, Function> m_functions;
    std::deque<Call> m_calls;
    std::shared_ptr<JavaMachine> m_machine;
};

}  // namespace engine
