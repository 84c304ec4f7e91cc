// Each benchmark runs in a process of its own: none finds loaded what another one has used.
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <iterator>
#include <sstream>
#include <string>
#include <vector>

namespace {

// Initialize skips the first argument as the program's name, so the flag has to come second. It
// wants writable characters, hence the copies.
void setFlag(std::string flag) {
    std::string program = "benchmarks";
    char* arguments[] = {program.data(), flag.data(), nullptr};
    int count = 2;
    benchmark::Initialize(&count, arguments);
}

// In list mode the library prints the names instead of running anything. The stream is split at
// white space, so a name must not contain any. The flag is put back, or the later runs would only
// list too.
std::vector<std::string> findNames() {
    std::stringstream names;
    benchmark::ConsoleReporter reporter;
    reporter.SetOutputStream(&names);
    setFlag("--benchmark_list_tests=true");
    benchmark::RunSpecifiedBenchmarks(&reporter);
    setFlag("--benchmark_list_tests=false");
    return {std::istream_iterator<std::string>(names), {}};
}

// The first one also prints the table's head.
class Row : public benchmark::ConsoleReporter {
public:
    Row(std::size_t width, bool isFirst) : ConsoleReporter(OO_None), m_width(width), m_isFirst(isFirst) {}

    bool ReportContext(const Context& context) override {
        if (m_isFirst) ConsoleReporter::ReportContext(context);
        // Set after the base call, which works out a width of its own. The width of the longest
        // name keeps the rows of separate processes in line.
        name_field_width_ = m_width;
        printed_header_ = !m_isFirst;
        return true;
    }

private:
    std::size_t m_width;
    bool m_isFirst;
};

bool run(const std::string& name, Row row) {
    const pid_t process = fork();
    if (process == 0) {
        // The anchors keep a name from also matching longer ones that contain it.
        benchmark::RunSpecifiedBenchmarks(&row, "^" + name + "$");
        // Without this the child would go on with the loop in main.
        std::exit(0);
    }
    // If fork or waitpid fails, this stays -1 and counts as a failure.
    int status = -1;
    waitpid(process, &status, 0);
    return status == 0;
}

}  // namespace

int main(int argc, char** argv) {
    // Read before Initialize, which takes the flags it knows out of argv.
    const bool isList = std::any_of(argv, argv + argc, [](const std::string& argument) {
        return argument.starts_with("--benchmark_list_tests");
    });
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    std::size_t width = 0;
    const std::vector<std::string> names = findNames();
    for (const std::string& name : names) width = std::max(width, name.size());
    bool isOk = !names.empty();
    for (const std::string& name : names) {
        if (isList)
            std::puts(name.c_str());
        else
            isOk = run(name, Row(width, name == names.front())) && isOk;
    }
    return isOk ? 0 : 1;
}
