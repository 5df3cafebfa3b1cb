#include "velmora/platform/core/PlatformSettings.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"

namespace velmora {

JsonValue& PlatformSettings::Sections() {
	if (!sections) {
		sections = JsonValue::Object();
		const std::string path = Files::Join(Folders::Current().shipped, "settings/platform.json");
		Log::Guard("the platform's settings", [&] {
			if (Files::Exists(path)) sections = JsonValue::Parse(Files::ReadAllText(path));
		});
	}
	return *sections;
}

void PlatformSettings::Override(const JsonValue& overrides) {
	if (!overrides.IsObject()) throw FormatException("The platform's settings have to be an object");
	for (const JsonMember& section : overrides.members()) {
		if (!section.value.IsObject())
			throw FormatException("The platform's settings: " + section.name + " has to be an object");
		for (const JsonMember& member : section.value.members()) Sections()[section.name][member.name] = member.value;
	}
}

const JsonValue& PlatformSettings::Find(std::string_view name) {
	static const JsonValue empty = JsonValue::Object();
	const JsonValue* section = Sections().Find(name);
	return section ? *section : empty;
}

} // namespace velmora
