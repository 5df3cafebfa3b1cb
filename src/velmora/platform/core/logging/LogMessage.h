#pragma once

#include "velmora/base/records/Record.h"
#include "velmora/base/time/DateTime.h"

#include <optional>

namespace velmora {

// The content of one log call. Missing texts are written as null.
struct LogMessage {
	DateTime clientTimestamp;
	std::string level; // its name in upper case
	std::optional<std::string> filename;
	std::int32_t lineNumber = 0;
	std::optional<std::string> functionName;
	JsonValue metadata = JsonValue::Object();
	std::optional<std::string> errorMessage;
	std::optional<std::string> stackTrace;
	std::string message;

	void List(Members& m) {
		m("ClientTimestamp", clientTimestamp)("Level", level)("Filename", filename)("LineNumber", lineNumber);
		m("FunctionName", functionName)("Metadata", metadata)("ErrorMessage", errorMessage);
		m("StackTrace", stackTrace)("Message", message);
	}
};

// A log message with the app, the player and the session in which it was logged.
struct FullLogMessage : LogMessage {
	std::string projectId;
	std::string bundleId;
	std::string projectVersion;
	std::optional<std::string> playerId;
	std::string sessionId;

	void List(Members& m) {
		m("ProjectID", projectId)("BundleID", bundleId)("ProjectVersion", projectVersion)("PlayerID", playerId);
		m("SessionID", sessionId);
		LogMessage::List(m);
	}
};

} // namespace velmora
