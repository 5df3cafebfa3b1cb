#pragma once

#include <string>

namespace velmora {

struct FullLogMessage;

// Serializes a log line.
class IFormatter {
public:
	virtual ~IFormatter() = default;
	virtual std::string Format(const FullLogMessage& line) const = 0;
};

// Compact JSON for log processors.
class JsonFormatter : public IFormatter {
public:
	std::string Format(const FullLogMessage& line) const override;
};

// For the console: the message followed by the line as indented JSON, or only compact JSON when human-readable output
// is disabled.
class LocalLogFormatter : public JsonFormatter {
public:
	explicit LocalLogFormatter(bool enableHumanReadableOutput) : enableHumanReadableOutput(enableHumanReadableOutput) {}
	std::string Format(const FullLogMessage& line) const override;

private:
	const bool enableHumanReadableOutput;
};

} // namespace velmora
