#pragma once

#include "velmora/base/Exception.h"

#include <functional>
#include <span>
#include <string>
#include <vector>

namespace velmora {

// The arguments are invalid; the message says why.
EXCEPTION(UsageException, Exception);

// A command-line parser. One table of options drives both the parsing and the help text; -h and --help are built in.
struct CommandLine {
	struct Option {
		std::string name;      // "--frames"; empty for a positional argument
		std::string valueName; // "N"; empty for a switch
		std::string help;
		std::function<void(const std::string& value)> take;
	};

	std::string program;
	std::string purpose;
	std::vector<Option> options;

	// Takes the arguments after the program's name. False when they ask for help; throws UsageException for an unknown
	// argument or a missing value.
	bool Parse(std::span<const char* const> arguments) const;
	std::string Help() const;
};

} // namespace velmora
