#include "engine/platform/JavaBridge.h"

#include "engine/base/Log.h"
#include "engine/platform/JavaMachine.h"

namespace engine {
namespace {

constexpr std::size_t kRecentCalls = 1000;

// "(Ljava/lang/String;I)" for a text and a number.
std::string parametersOf(const JavaArguments& arguments) {
    static constexpr const char* kKinds[] = {"Ljava/lang/String;", "I", "Z", "[B", "F"};
    std::string kinds;
    for (const JavaArgument& argument : arguments) kinds += kKinds[argument.index()];
    return "(" + kinds + ")";
}

}  // namespace

JavaBridge& JavaBridge::instance() {
    static auto* bridge = new JavaBridge;  // Java threads may call until the process ends
    return *bridge;
}

JavaBridge::JavaBridge() = default;
JavaBridge::~JavaBridge() = default;

bool JavaBridge::has(const std::string& classPath, const std::string& method,
                     const std::string& signature) const {
    std::shared_ptr<JavaMachine> machine;
    {
        const std::lock_guard guard(m_lock);
        if (!m_machine) return m_functions.contains({classPath, method, signature});
        machine = m_machine;
    }
    return machine->has(classPath, method, signature);
}

JavaResult JavaBridge::answer(const Call& call) {
    Function function;
    std::shared_ptr<JavaMachine> machine;
    {
        const std::lock_guard guard(m_lock);
        machine = m_machine;
        if (!machine) {
            if (m_calls.size() == kRecentCalls) m_calls.pop_front();
            m_calls.push_back(call);
            const auto found = m_functions.find({call.classPath, call.method, call.signature});
            if (found != m_functions.end()) function = found->second;
        }
    }
    if (machine) return machine->call(call.classPath, call.method, call.signature, call.arguments);
    return function ? function(call.arguments) : JavaResult();
}

template <class Result>
Result JavaBridge::call(const Call& call, const char* resultKind, Result fallback) {
    if (call.signature != parametersOf(call.arguments) + resultKind) {
        log("Java method " + call.method + call.signature + " called with other kinds");
        return fallback;
    }
    JavaResult result = answer(call);
    const Result* value = std::get_if<Result>(&result);
    return value ? *value : fallback;
}

void JavaBridge::callVoid(const std::string& classPath, const std::string& method,
                          const std::string& signature, const JavaArguments& arguments) {
    call({classPath, method, signature, arguments}, "V", std::monostate());
}

bool JavaBridge::callBool(const std::string& classPath, const std::string& method,
                          const std::string& signature, const JavaArguments& arguments, bool fallback) {
    return call({classPath, method, signature, arguments}, "Z", fallback);
}

int JavaBridge::callInt(const std::string& classPath, const std::string& method, const std::string& signature,
                        const JavaArguments& arguments, int fallback) {
    return call({classPath, method, signature, arguments}, "I", fallback);
}

std::string JavaBridge::callText(const std::string& classPath, const std::string& method,
                                 const std::string& signature, const JavaArguments& arguments,
                                 const std::string& fallback) {
    return call({classPath, method, signature, arguments}, "Ljava/lang/String;", fallback);
}

void JavaBridge::setFunction(const std::string& classPath, const std::string& method,
                             const std::string& signature, Function function) {
    const std::lock_guard guard(m_lock);
    m_functions[{classPath, method, signature}] = std::move(function);
}

void JavaBridge::clearFunctions() {
    const std::lock_guard guard(m_lock);
    m_functions.clear();
}

std::vector<JavaBridge::Call> JavaBridge::recentCalls() const {
    const std::lock_guard guard(m_lock);
    return {m_calls.begin(), m_calls.end()};
}

void JavaBridge::clearCalls() {
    const std::lock_guard guard(m_lock);
    m_calls.clear();
}

void JavaBridge::useJavaVm(void* javaVm, const std::string& anyClass) {
    std::shared_ptr<JavaMachine> machine = JavaMachine::open(static_cast<JavaVM*>(javaVm), anyClass);
    if (!machine) log("No Java class " + anyClass);
    const std::lock_guard guard(m_lock);
    m_machine = std::move(machine);
}

void JavaBridge::releaseJavaVm() {
    const std::lock_guard guard(m_lock);
    m_machine.reset();
}

}  // namespace engine
