#pragma once

#include "velmora/platform/popups/rules/CounterStorage.h"

#include <memory>

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Popups {

enum class CounterKind { Action, Event };

// Counts executed actions and trigger events, and stores the counters in files. Creating it starts a new session;
// session number and date do not change afterwards. Errors are logged, and an unreadable file only loses its own
// counters.
class CounterManager {
public:
	CounterManager(std::string folder, std::shared_ptr<IPlatformLogger> logger);

	void Count(CounterKind kind, const std::string& key);
	std::int64_t GetCountForDays(CounterKind kind, const std::string& key, std::int64_t days) const;
	std::int64_t GetCountForSessions(CounterKind kind, const std::string& key, std::int64_t sessions) const;
	void Save() const;
	const CounterStorage& storage(CounterKind kind) const { return kind == CounterKind::Action ? actions : events; }

private:
	std::int32_t BeginSession() const;
	CounterStorage LoadFile(const char* name) const;
	void SaveFile(const char* name, std::string_view bytes) const;
	std::int64_t Logged(
		CounterKind kind, const std::string& key, std::int64_t count, std::int64_t span, const char* unit) const;

	const std::string folder;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::int64_t today; // days since 1970-01-01 in UTC
	const std::int32_t session;
	CounterStorage actions;
	CounterStorage events;
	mutable bool isFailing = false; // as on a full disk; it is said once
};

} // namespace velmora::Popups
