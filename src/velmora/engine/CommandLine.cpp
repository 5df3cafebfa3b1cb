/*
 * Matches each argument against the option table and hands its value to the option's callback at
 * once, so options before a faulty argument have already taken effect when the exception is
 * thrown.
 */
#include "velmora/engine/CommandLine.h"

#include "velmora/base/text/Text.h"

#include <algorithm>

namespace velmora {

namespace {

std::string HelpLine(std::string_view form, const std::string& help) {
	constexpr std::size_t helpColumn = 20;
	std::string line = "  " + std::string(Trim(form));
	// Help starts at column 20, or two spaces after a longer form: "--frames N" with its indent
	// takes 12 columns and gets 8 spaces.
	line.resize(std::max(helpColumn, line.size() + 2), ' ');
	return line + help + "\n";
}

} // namespace

bool CommandLine::Parse(std::span<const char* const> arguments) const {
	for (auto argument = arguments.begin(); argument != arguments.end(); ++argument) {
		const std::string word = *argument;
		if (word == "-h" || word == "--help") return false;
		// A word without a dash looks for the empty name, so the first positional option takes
		// every such word.
		const auto option = std::ranges::find(options, word.starts_with('-') ? word : "", &Option::name);
		if (option == options.end()) throw UsageException("Unknown argument: " + word);
		const bool valueFollows = !option->name.empty() && !option->valueName.empty();
		if (valueFollows && (++argument == arguments.end() || IsBlank(*argument))) {
			throw UsageException(word + " needs a value: " + option->valueName);
		}
		// A switch or positional option gets the word itself, others the word after it.
		option->take(*argument);
	}
	return true;
}

std::string CommandLine::Help() const {
	std::string usage = "Usage: " + program + " [OPTION]...";
	std::string lines;
	for (const Option& option : options) {
		if (option.name.empty()) usage += " [" + option.valueName + "]";
		lines += HelpLine(option.name + " " + option.valueName, option.help);
	}
	return usage + "\n" + purpose + "\n\n" + lines + HelpLine("-h, --help", "show this help");
}

} // namespace velmora
