/*
 * Sets LOCPATH before setlocale looks there, and throws without the German locale.
 */
#include "support/writeComma.h"

#include <clocale>
#include <cstdlib>
#include <stdexcept>

void writeComma() {
    setenv("LOCPATH", LOCALES, 1);
    if (!std::setlocale(LC_ALL, "de_DE.UTF-8")) throw std::runtime_error("no German locale");
}
