/*
 * Holds the values of one log line and lists them under the names they get in the JSON.
 * PlatformLogger::Log fills in what is known at the call, and its Write adds time, session, app
 * and player.
 */
#pragma once

#include "base/DateTime.h"
#include "base/Record.h"
#include "platform/core/logging/IPlatformLogger.h"

#include <optional>

namespace Velmora {

// One line as it is written. Absent texts are written as null.
struct LogMessage {
	std::string projectId;
	std::string bundleId;
	std::string projectVersion;
	std::optional<std::string> playerId;
	std::string sessionId;
	DateTime clientTimestamp;
	std::string level; // its name in upper case
	std::optional<std::string> filename;
	std::int32_t lineNumber = 0;
	std::optional<std::string> functionName;
	// Starts as an empty object, so a line without fields has no null here.
	JsonValue metadata = JsonValue::Object();
	std::optional<std::string> errorMessage;
	std::optional<std::string> stackTrace;
	std::string message;

	// These texts are the written format, so changing one changes what readers of the log find.
	void List(Members& m) {
		m("ProjectID", projectId)("BundleID", bundleId)("ProjectVersion", projectVersion)("PlayerID", playerId);
		m("SessionID", sessionId)("ClientTimestamp", clientTimestamp)("Level", level)("Filename", filename);
		m("LineNumber", lineNumber)("FunctionName", functionName)("Metadata", metadata)("ErrorMessage", errorMessage);
		m("StackTrace", stackTrace)("Message", message);
	}

	std::string ToText(bool isHumanReadable) const;
};

} // namespace Velmora
