#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <string>
#include <string_view>

namespace velmora {

// A non-fatal exception, as the crash reporter sends it.
struct CrashReport {
	std::string typeName;
	std::string message;
	std::string stack;
};

// Crash reporting: collects log lines (breadcrumbs) and sends them with the next crash or report. Thread-safe.
class ICrashReporter : public ProcessWide<ICrashReporter> {
public:
	virtual ~ICrashReporter() = default;
	// On a desktop: a log file in the device's folder.
	static std::shared_ptr<ICrashReporter> MakeDefault();

	// Checks and, where possible, repairs the reporter's dependencies. Call it before anything else.
	virtual bool Prepare() = 0;
	// While this is off, nothing is reported.
	virtual void SetCollectionEnabled(bool isEnabled) = 0;
	// Whether an exception that nobody handled counts as a crash, though the app goes on.
	virtual void SetReportUncaughtExceptionsAsFatal(bool isFatal) = 0;
	virtual void Log(std::string_view line) = 0;
	virtual void Report(const CrashReport& report) = 0;
	virtual void SetUserId(std::string_view userId) = 0;
	virtual void SetKey(std::string_view key, std::string_view value) = 0;
};

} // namespace velmora
