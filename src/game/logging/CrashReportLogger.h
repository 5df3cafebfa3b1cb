#pragma once

#include "game/logging/AppLogger.h"

// Hands the game's log to the crash reporter: lines travel with the next report, exceptions become reports of their
// own. Debug lines stay out of it.
class CrashReportLogger : public BaseAppLogger {
public:
	void Debug(const std::string&) override {}
	void BreadCrumb(const std::string& message) override;
	void Warn(const std::string& message) override;
	void Error(const std::string& message) override;
	void Exception(const std::exception_ptr& exception) override;
};
