#pragma once

#include "base/collections/OrderedMap.h"
#include "base/records/Record.h"
#include "base/text/Text.h"

#include <optional>

namespace Velmora {

// Where a scope comes from: the service, its copy on this device, or the files that ship with the app.
ENUM(ConfigSource, Remote, DiskCache, EngineJsonFiles);

// A named set of settings: one JSON object.
struct ConfigScope {
	std::string scopeName;
	JsonValue rawScope;
	ConfigSource configSource{};
	std::int64_t createdAt = 0; // Unix seconds at which its provider got or read it

	bool IsValid() const { return !IsBlank(scopeName) && !rawScope.IsNull(); }

	// What the scope leaves out keeps T's defaults. Absent when it does not fit.
	template<class T>
	std::optional<T> Parse() const {
		try {
			return FromJson<std::optional<T>>(rawScope);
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
	const ConfigScope* GetConfigScope(std::string_view scopeName) const {
		return IsBlank(scopeName) ? nullptr : scopes.Find(scopeName);
	}

private:
	Map scopes;
};

} // namespace Velmora
