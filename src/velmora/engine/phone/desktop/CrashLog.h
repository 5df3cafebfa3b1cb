#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/phone/CrashReporter.h"

#include <deque>
#include <mutex>

namespace velmora {

// The desktop's crash reporter: appends each report, and each exception that nobody has handled, to a file in the
// device's folder, with the log lines before it.
class CrashLog : public ICrashReporter {
public:
	~CrashLog() override { StopListening(); }

	bool Prepare() override;
	void SetCollectionEnabled(bool isEnabled) override;
	void SetReportUncaughtExceptionsAsFatal(bool isFatal) override;
	void Log(std::string_view line) override;
	void Report(const CrashReport& report) override;
	void SetUserId(std::string_view userId) override;
	void SetKey(std::string_view key, std::string_view value) override;

	static std::string path();
	static std::string formerPath(); // where a full file is kept until the next one is full

private:
	void StopListening() const {
		if (escapes) escapes->Dispose();
	}

	std::mutex lock;
	bool isCollecting = true;
	std::size_t reportedLength = 0; // in this run of the program
	std::deque<std::string> lines;
	OrderedMap<std::string, std::string> keys;
	Token escapes;
};

} // namespace velmora
