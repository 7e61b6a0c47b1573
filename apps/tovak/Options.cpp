#include "apps/tovak/Options.h"

#include <charconv>
#include <chrono>
#include <cstdlib>
#include <iostream>
#include <stdexcept>

namespace {

constexpr const char* Help = R"(Usage: tovak [options]
  --headless         no window and no sound; commands come from standard input ("help" lists them)
  --size WxH         the window's size
  --script FILE      plays the commands of a file, then ends; fails when an answer is not as expected
  --data FOLDER      where accounts, progress and settings are kept
  --server ADDRESS   plays with the accounts of a tovak-backend, as http://127.0.0.1:8750
  --content FOLDER   the authored game (by default beside the program's source)
  --scene NAME       the first scene
  --seed NUMBER      makes chance repeatable

A server for matches, with the key in the environment's TOVAK_SERVER_KEY:
  --host-matches     runs matches for the backend that --server names
  --ports FROM-TO    UDP ports: the first one answers pings (47000-47199)
  --address IP       where players reach this machine, unless the backend is their neighbour
  --region NAME      where it stands
  --longest-match N  seconds after which a match is ended (1800)
)";

} // namespace

Options Options::Read(int count, char** arguments)
{
    Options options;
    options.contentFolder = SOURCE_FOLDER "/content";
    options.seed = static_cast<uint64_t>(std::chrono::system_clock::now().time_since_epoch().count());
    const auto number = [](const std::string& option, const std::string& text) {
        uint64_t read = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
        if (error != std::errc() || end != text.data() + text.size())
            throw std::runtime_error(option + " does not take \"" + text + "\"; --help lists the options");
        return read;
    };
    const auto value = [&](int& i) -> std::string {
        if (i + 1 >= count)
            throw std::runtime_error(std::string(arguments[i]) + " needs a value; --help lists the options");
        return arguments[++i];
    };
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        if (argument == "--help") {
            std::cout << Help;
            std::exit(0);
        } else if (argument == "--headless")
            options.headless = true;
        else if (argument == "--script")
            options.script = value(i);
        else if (argument == "--data")
            options.dataFolder = value(i);
        else if (argument == "--server")
            options.server = value(i);
        else if (argument == "--content")
            options.contentFolder = value(i);
        else if (argument == "--scene")
            options.scene = value(i);
        else if (argument == "--size") {
            const std::string size = value(i);
            const size_t by = size.find('x');
            if (by == size.npos)
                throw std::runtime_error("--size takes a width and a height, as 1280x720");
            options.width = static_cast<int>(number(argument, size.substr(0, by)));
            options.height = static_cast<int>(number(argument, size.substr(by + 1)));
        } else if (argument == "--host-matches")
            options.hostsMatches = true;
        else if (argument == "--address")
            options.address = value(i);
        else if (argument == "--region")
            options.region = value(i);
        else if (argument == "--longest-match")
            options.longestMatch = static_cast<int>(number(argument, value(i)));
        else if (argument == "--ports") {
            const std::string ports = value(i);
            const size_t to = ports.find('-');
            if (to == ports.npos)
                throw std::runtime_error("--ports takes the first and the last one, as 47000-47199");
            options.firstPort = static_cast<int>(number(argument, ports.substr(0, to)));
            options.lastPort = static_cast<int>(number(argument, ports.substr(to + 1)));
        } else if (argument == "--seed")
            options.seed = number(argument, value(i));
        else
            throw std::runtime_error("unknown option " + argument + "; --help lists them");
    }
    return options;
}
