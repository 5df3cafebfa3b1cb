/*
 * Turns a log line into JSON text; human-readable output puts the message first and repeats it
 * within the indented JSON below.
 */
#include "velmora/platform/core/logging/LogFormatter.h"

#include "velmora/platform/core/logging/LogMessage.h"

namespace velmora {

std::string JsonFormatter::Format(const FullLogMessage& line) const { return ToJson(line); }

std::string LocalLogFormatter::Format(const FullLogMessage& line) const {
	if (!enableHumanReadableOutput) return JsonFormatter::Format(line);
	return line.message + "\n" + ToJson(line, JsonStyle::Indented);
}

} // namespace velmora
