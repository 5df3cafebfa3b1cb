/*
 * Changes the stored profile and raises the matching events. Values are stored before
 * profileChanged is raised, so its handlers read the new state. Metadata passes through Merge,
 * which announces each differing entry by itself and leaves it to the caller to raise
 * profileChanged.
 */
#include "game/profiles/PlayerProfileCache.h"

#include "game/preferences/LocalPersistenceDevice.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

PlayerProfileCache::PlayerProfileCache() {
	DisposeWithCache(isSet_, name_, accountId_, region_, pictureUrl_, metadataChanged, profileChanged);
}

void PlayerProfileCache::SetCache(const IPlayerProfile& profile) {
	name_.Set(profile.name());
	accountId_.Set(profile.accountId().empty() ? LocalPersistenceDevice::cachedPlayerId() : profile.accountId());
	region_.Set(profile.region());
	pictureUrl_.Set(profile.pictureUrl());
	SetMetadata(profile.metadata());
	// Set after the fields, so that whoever waits for it finds them filled.
	isSet_.Set(true);
	profileChanged.Trigger();
}

void PlayerProfileCache::Edit(BindableEvent<std::string>& text, std::string value) {
	text.Set(std::move(value));
	profileChanged.Trigger();
}

// Taking the map by value keeps the entries alive through the Clear, even if the caller passes
// this cache's own metadata().
void PlayerProfileCache::SetMetadata(Metadata metadata) {
	metadata_.Clear();
	Merge(metadata);
}

void PlayerProfileCache::SetMetadataBatch(const Metadata& batch) {
	if (Merge(batch)) profileChanged.Trigger();
}

bool PlayerProfileCache::Merge(const Metadata& entries) {
	bool changed = false;
	for (const auto& [key, value] : entries) {
		const std::string* stored = metadata_.Find(key);
		if (stored && *stored == value) continue;
		metadata_.Set(key, value);
		metadataChanged.Set({key, value});
		changed = true;
	}
	return changed;
}

void PlayerProfileCache::RemoveMetadata(const std::string& key) {
	// Built before the removal because key may refer to the text inside the entry that is being
	// removed.
	MetadataChange removal{key, std::nullopt};
	if (!metadata_.Remove(key)) return;
	metadataChanged.Set(std::move(removal));
	profileChanged.Trigger();
}

void PlayerProfileCache::SetCritterAvatar(const CharacterInformation& character, CharacterAge age) {
	SetMetadata(PlayerProfileMetadataKeys::AvatarId, character.id);
	// Stored as the number in text form, which PlayerProfileExtensions parses back.
	SetMetadata(PlayerProfileMetadataKeys::AvatarCharacterAge, ToText(static_cast<int>(age)));
	profileChanged.Trigger();
}

} // namespace critters
