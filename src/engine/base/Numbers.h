#pragma once

#include <initializer_list>
#include <string>

namespace engine {

// The number that a text begins with, with a point: an app's process may have a locale that writes a comma.
// 0 without one. `rest` is what follows the number, and the text itself when there is none.
double readNumber(const char* text, const char** rest = nullptr);
inline double readNumber(const std::string& text) {
    return readNumber(text.c_str());
}
// Numbers with commas between them. Counts those that could be read; the others stay as they are.
std::size_t readNumbers(const char* text, std::initializer_list<float*> numbers, const char** rest = nullptr);

// While it lives, the C functions that this thread calls write and read a point, too.
class PlainNumbers {
public:
    PlainNumbers();
    ~PlainNumbers();
    PlainNumbers(const PlainNumbers&) = delete;
    PlainNumbers& operator=(const PlainNumbers&) = delete;

private:
    void* m_outer;
};

}  // namespace engine
