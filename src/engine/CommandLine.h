#pragma once

#include "base/Exception.h"

#include <functional>
#include <span>
#include <string>
#include <vector>

// The arguments make no sense; the message says why.
EXCEPTION(UsageException, Exception);

// Reads a program's arguments by a table of options, and explains them from the same table. It knows -h and --help by
// itself.
struct CommandLine {
	struct Option {
		std::string name;      // "--frames"; empty for an argument that stands alone
		std::string valueName; // "N"; empty for a switch
		std::string help;
		std::function<void(const std::string& value)> take;
	};

	std::string program;
	std::string purpose;
	std::vector<Option> options;

	// The arguments after the program's name. False when they ask for help. No value may be empty.
	bool Parse(std::span<const char* const> arguments) const;
	std::string Help() const;
};
