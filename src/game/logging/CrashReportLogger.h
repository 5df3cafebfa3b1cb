#pragma once

#include "game/logging/AppLogger.h"

namespace critters {

// Sends the log to the crash reporter. Messages are attached to the next report, and each exception is a report of its
// own. Debug messages are ignored.
class CrashReportLogger : public BaseAppLogger {
public:
	void Debug(const std::string&) override {}
	void BreadCrumb(const std::string& message) override;
	void Warn(const std::string& message) override;
	void Error(const std::string& message) override;
	void Exception(const std::exception_ptr& exception) override;
};

} // namespace critters
