#pragma once

#include "base/records/Record.h"
#include "engine/injection/ProcessWide.h"

#include <optional>

namespace Velmora {

// What differs from one deployment to another: addresses, passwords and keys of the services. Each service reads its
// own section into a record of its own. The file "settings/platform.json" ships with the app; what it leaves out is
// empty, and a service without an address answers at once that it cannot be reached.
class PlatformSettings : public ProcessWide<PlatformSettings> {
public:
	PlatformSettings() = default;
	explicit PlatformSettings(JsonValue sections) : sections(std::move(sections)) {}
	static std::shared_ptr<PlatformSettings> MakeDefault() { return std::make_shared<PlatformSettings>(); }

	template<class T>
	T Section(std::string_view name) {
		return FromJson<T>(Find(name));
	}
	// Lays these sections over the present ones, member by member.
	void Override(const JsonValue& overrides);

private:
	JsonValue& Sections();
	const JsonValue& Find(std::string_view name);

	std::optional<JsonValue> sections;
};

} // namespace Velmora
