#include "config/reading/ConfigCheck.h"

#include <fstream>

void logCheckConfigLogToFile(const std::string& text) {
    std::ofstream("checkConfigLog.txt", std::ios::app) << text << "\n";
}
