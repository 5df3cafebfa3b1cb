/*
 * Decides whether this game version can use a save and brings its schema up to date. The
 * application version only serves to reject newer saves, while the schema version selects the
 * patches to run.
 */
#include "game/save/VersionHandler.h"

#include "game/save/SaveData.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/device/Device.h"

#include <algorithm>

namespace critters {

VersionHandler::VersionHandler(Patches patches)
	: patchers(std::move(patches)), clientApplicationVersion(Parse<Version>(Device::Current().appVersion)) {
	// Migrate needs ascending order: it applies patches in sequence and takes the last one as the
	// newest schema.
	std::ranges::sort(patchers, {}, [](const auto& patch) { return patch->version(); });
}

void VersionHandler::CheckDataCompatibility(const SaveData& save) const {
	// A save without an application version counts as 0.0.0, so it is not rejected as too new.
	const Version version = save.applicationVersion.empty() ? Version(0, 0, 0)
															: Parse<Version>(save.applicationVersion);
	if (clientApplicationVersion < version) {
		throw IncompatibleDataException(
			"Data is incompatible with current version!", clientApplicationVersion, version);
	}
}

bool VersionHandler::Empties(const SaveData& save) const {
	const auto current = Parse<Version>(save.schemaVersion);
	return std::ranges::any_of(
		patchers, [&](const auto& patch) { return patch->version() > current && patch->emptiesSave(); });
}

void VersionHandler::Migrate(SaveData& save) const {
	CheckDataCompatibility(save);
	const auto current = Parse<Version>(save.schemaVersion);
	// A save with a current schema is left untouched, including its application version.
	if (patchers.empty() || current >= patchers.back()->version()) return;
	for (const std::unique_ptr<IVersionPatch>& patch : patchers) {
		if (patch->version() <= current) continue;
		try {
			patch->Migrate(save);
		} catch (const std::exception&) {
			throw MigrationException(
				Format("Error during migrating from {0} to {1}", save.schemaVersion, patch->version().ToText()),
				std::current_exception());
		}
		// Recorded after each step, so if a later one throws, the save names the last step that
		// was completed.
		save.schemaVersion = patch->version().ToText();
	}
	save.applicationVersion = clientApplicationVersion.ToText();
}

} // namespace critters
