/*
 * Looks up a section by name, reading the shipped file at the first lookup unless sections were
 * given before.
 */
#include "platform/core/PlatformSettings.h"

#include "engine/Log.h"
#include "engine/device/Files.h"

namespace Velmora {

const JsonValue& PlatformSettings::Find(std::string_view name) {
	static const JsonValue empty = JsonValue::Object();
	if (!sections) {
		// Set before reading, so a missing file leaves an empty object and is not looked for
		// again.
		sections = JsonValue::Object();
		const std::string path = Files::Join(Folders::Current().shipped, "settings/platform.json");
		Log::Guard("the platform's settings", [&] {
			if (Files::Exists(path)) sections = JsonValue::Parse(Files::ReadAllText(path));
		});
	}
	const JsonValue* section = sections->Find(name);
	return section ? *section : empty;
}

} // namespace Velmora
