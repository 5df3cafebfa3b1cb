#pragma once

#include "platform/popups/rules/CounterStorage.h"

#include <memory>

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Popups {

enum class CounterKind { Action, Event };

// The counters of executed actions and of trigger events, and their files. Making one begins a session; its number and
// the day stay the same for the whole run. Trouble with a file is logged and costs only that file's counts.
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
	const std::int64_t today; // days since 1970, in UTC
	const std::int32_t session;
	CounterStorage actions;
	CounterStorage events;
};

} // namespace Velmora::Popups
