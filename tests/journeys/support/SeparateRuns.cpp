#include "journeys/support/SeparateRuns.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/io/FileUtils.h"

namespace Orvanta {

namespace fs = std::filesystem;

SeparateRuns::SeparateRuns()
    : m_owner(getpid()),
      m_folder(FileUtils::instance().writablePath()),
      m_copy(m_folder.substr(0, m_folder.size() - 1) + "-kept") {
    fs::copy(m_folder, m_copy, fs::copy_options::recursive);
}

SeparateRuns::~SeparateRuns() {
    if (getpid() != m_owner) return;
    putFilesBack();
    fs::remove_all(m_copy);
}

void SeparateRuns::putFilesBack() const {
    for (const auto& entry : fs::directory_iterator(m_folder)) fs::remove_all(entry);
    fs::copy(m_copy, m_folder, fs::copy_options::recursive);
}

bool SeparateRuns::begin(unsigned mostSeconds) {
    putFilesBack();
    std::fflush(nullptr);
    const std::string log = m_folder + "run.log";
    const pid_t process = fork();
    if (process == 0) {
        alarm(mostSeconds);
        const int output = open(log.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_APPEND, 0644);
        dup2(output, STDOUT_FILENO);
        dup2(output, STDERR_FILENO);
        return true;
    }
    int status = -1;
    waitpid(process, &status, 0);
    m_end = {WIFSIGNALED(status) ? "signal " + std::to_string(WTERMSIG(status))
             : status == 0       ? ""
                                 : "crash",
             FileUtils::instance().readFile(log)};
    return false;
}

}  // namespace Orvanta
