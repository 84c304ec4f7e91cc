#pragma once

#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace engine {

using JavaBytes = std::vector<unsigned char>;
using JavaArgument = std::variant<std::string, int, bool, JavaBytes>;
using JavaResult = std::variant<std::monostate, std::string, int, bool>;
using JavaArguments = std::vector<JavaArgument>;

// Static Java methods by class path, name and signature. Any thread. Without Java a table of functions
// answers; a missing method gives the caller's default.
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
    std::string callText(const std::string& classPath, const std::string& method, const std::string& signature,
                         const JavaArguments& arguments, const std::string& fallback);

    // The stand-in table.
    using Function = std::function<JavaResult(const JavaArguments&)>;
    void setFunction(const std::string& classPath, const std::string& method, const std::string& signature,
                     Function function);
    void clearFunctions();

    struct Call {
        std::string classPath, method, signature;
        JavaArguments arguments;
    };
    // The newest 1000, in order.
    std::vector<Call> recentCalls() const;
    void clearCalls();

    // Calls real Java from now on; `anyClass` is a path of the app's own, to find its class loader.
    void useJavaVm(void* javaVm, const std::string& anyClass);
    // Back to the table; the machine itself is left alone.
    void releaseJavaVm();

private:
    JavaBridge();
    ~JavaBridge();
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
