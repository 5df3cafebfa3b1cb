#pragma once

#include "velmora/base/records/Record.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <optional>

namespace velmora {

// The settings that differ between deployments: service addresses, passwords and keys. Each service reads its own
// section into a record with Section<T>. The values come from "settings/platform.json", which ships with the app.
// Missing ones are empty, and a service without an address reports at once that it cannot be reached.
class PlatformSettings : public ProcessWide<PlatformSettings> {
public:
	PlatformSettings() = default;
	explicit PlatformSettings(JsonValue sections) : sections(std::move(sections)) {}
	static std::shared_ptr<PlatformSettings> MakeDefault() { return std::make_shared<PlatformSettings>(); }

	template<class T>
	T Section(std::string_view name) {
		return FromJson<T>(Find(name));
	}
	// Merges these sections into the present ones; a value given here wins. Throws a FormatException when one is no
	// object.
	void Override(const JsonValue& overrides);

private:
	JsonValue& Sections();
	const JsonValue& Find(std::string_view name);

	std::optional<JsonValue> sections;
};

} // namespace velmora
