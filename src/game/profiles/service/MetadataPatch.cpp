/*
 * Guards one migration step by the version kept as text in the metadata, and writes the new
 * version only after the subclass has migrated the profile.
 */
#include "game/profiles/service/MetadataPatch.h"

#include "game/logging/AppLogger.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

namespace critters {

using PlayerProfileMetadataKeys::MetadataVersion;

namespace {

void SetVersion(IPlayerProfile& profile, std::int32_t version) {
	auto metadata = profile.metadata();
	metadata.Set(MetadataVersion, ToText(version));
	profile.SetMetadata(std::move(metadata));
}

} // namespace

bool MetadataPatch::Apply(IPlayerProfile& profile) const {
	if (!profile.metadata().Contains(MetadataVersion)) SetVersion(profile, 0);
	const std::string stored = profile.metadata().At(MetadataVersion);
	std::int32_t version = 0;
	// Text that is no number is skipped like a wrong version. With patches 0 to 1 and 1 to 2, a
	// profile at 1 skips the first and takes the second.
	if (!TryParse(stored, version) || version != fromVersion()) {
		AppLogger::Warn(Format(
			"Skipping metadata patch from {0} to {1}, current version is {2}", fromVersion(), toVersion(), stored));
		return false;
	}
	Migrate(profile);
	SetVersion(profile, toVersion());
	return true;
}

} // namespace critters
