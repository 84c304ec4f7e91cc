#pragma once

#include <sys/types.h>

#include <string>

namespace Orvanta {

// What a test does in processes of their own, one after another, each as if the others had never been. The
// game's other threads must have ended before.
class SeparateRuns {
public:
    struct End {
        // "crash" or "signal 11"; empty when all went well.
        std::string failure;
        std::string log;
    };

    SeparateRuns();
    ~SeparateRuns();
    SeparateRuns(const SeparateRuns&) = delete;
    SeparateRuns& operator=(const SeparateRuns&) = delete;

    // Answers twice: true in the new process, which ends by itself, and then false in the old one. There its
    // files can be read until the next one begins.
    bool begin(unsigned mostSeconds);
    const End& getEnd() const { return m_end; }

private:
    void putFilesBack() const;

    const pid_t m_owner;
    // Game and server write there.
    const std::string m_folder;
    const std::string m_copy;
    End m_end;
};

}  // namespace Orvanta
