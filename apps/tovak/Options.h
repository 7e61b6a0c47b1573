#pragma once

#include <cstdint>
#include <string>

// What the command line chose.
struct Options
{
    bool headless = false;
    std::string script;
    std::string scene = "Entry";
    std::string contentFolder;
    std::string dataFolder;
    std::string server;
    bool hostsMatches = false;
    std::string address, region = "Home";
    int firstPort = 47000, lastPort = 47199;
    int longestMatch = 1800; // seconds
    uint64_t seed;
    int width = 1280, height = 720;

    // Prints the help and ends the program when asked to; raises for what it does not know.
    static Options Read(int count, char** arguments);
};
