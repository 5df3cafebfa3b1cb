#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"

#include <optional>

namespace velmora {

// The source of a scope: the remote service, its copy on this device, or the files shipped with the app.
ENUM(ConfigSource, Remote, DiskCache, EngineJsonFiles);

// A named group of settings, stored as one JSON object.
struct ConfigScope {
	std::string scopeName;
	JsonValue rawScope;
	ConfigSource configSource{};
	std::int64_t createdAt = 0; // Unix time when it was fetched or read

	bool IsValid() const { return !IsBlank(scopeName) && !rawScope.IsNull(); }

	// Missing members keep T's defaults. Empty when the scope cannot be parsed as T.
	template<class T>
	std::optional<T> Parse() const {
		try {
			return FromJson<std::optional<T>>(rawScope);
		} catch (const JsonException&) {
			return {};
		}
	}
};

// The scopes that a fetch has found.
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
	std::string ToText() const { return Join(ScopesFound(), ", "); }
	// Null when the scope was not found.
	const ConfigScope* GetConfigScope(std::string_view scopeName) const {
		return IsBlank(scopeName) ? nullptr : scopes.Find(scopeName);
	}

private:
	Map scopes;
};

} // namespace velmora
