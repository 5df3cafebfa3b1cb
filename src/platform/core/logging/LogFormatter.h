#pragma once

#include <string>

namespace Velmora {

struct FullLogMessage;

// Turns a line into the text that is written.
class IFormatter {
public:
	virtual ~IFormatter() = default;
	virtual std::string Format(const FullLogMessage& line) const = 0;
};

// Compact JSON, for machines.
class JsonFormatter : public IFormatter {
public:
	std::string Format(const FullLogMessage& line) const override;
};

// For the console: the message, then the line as indented JSON, unless people do not read it.
class LocalLogFormatter : public JsonFormatter {
public:
	explicit LocalLogFormatter(bool enableHumanReadableOutput) : enableHumanReadableOutput(enableHumanReadableOutput) {}
	std::string Format(const FullLogMessage& line) const override;

private:
	const bool enableHumanReadableOutput;
};

} // namespace Velmora
