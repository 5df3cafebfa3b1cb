#pragma once

#include "base/collections/OrderedMap.h"
#include "base/records/Record.h"
#include "engine/tasks/Task.h"
#include "platform/core/Result.h"

#include <optional>
#include <string>
#include <vector>

namespace Velmora {

// From where a scope comes: the service, its copy on this device, or the files that ship with the app.
ENUM(ConfigSource, Remote, DiskCache, EngineJsonFiles);

struct GetScopesArguments {
	CancellationToken cancellationToken;
	std::optional<std::int32_t> timeoutInSeconds; // absent: that of the service's options
};

// A named set of settings.
struct ConfigScope {
	std::string scopeName;
	JsonValue rawScope;
	ConfigSource configSource{};
	std::int64_t createdAt = 0; // seconds since 1970

	// What the scope leaves out keeps T's defaults. Absent when it does not fit.
	template<class T>
	std::optional<T> Parse() const {
		try {
			return FromJson<T>(rawScope);
		} catch (const JsonException&) {
			return {};
		}
	}
};

// What a fetch has found.
class Scopes {
public:
	using Map = OrderedMap<std::string, ConfigScope>;

	Scopes() = default;
	explicit Scopes(Map scopes) : scopes(std::move(scopes)) {}

	std::vector<std::string> ScopesFound() const {
		std::vector<std::string> names;
		for (const auto& [name, scope] : scopes) names.push_back(name);
		return names;
	}
	// Null when it was not found.
	const ConfigScope* GetConfigScope(std::string_view scopeName) const { return scopes.Find(scopeName); }

private:
	Map scopes;
};

// Settings that can change while an app is out in the world.
class IConfiguration {
public:
	virtual ~IConfiguration() = default;
	// Succeeds when at least one scope was found; the others are missing then. A failure's message names its causes.
	virtual Task<Result<Scopes>> FetchScopes(std::vector<std::string> scopes, GetScopesArguments arguments) = 0;
};

} // namespace Velmora
