/*
 * Keeps each text of the profile in a bindable event, so a getter and its binder share one object
 * and cannot disagree. The text setters go through Edit, and setting one metadata entry goes
 * through SetMetadataBatch. The metadata itself is a plain map; metadataChanged reports its
 * entries one at a time, while profileChanged stands for the profile as a whole.
 */
#pragma once

#include "game/critters/CharacterInformation.h"
#include "game/profiles/IPlayerProfileReader.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/requests/BaseCache.h"
#include "game/rules/CharacterAge.h"

#include <string>

namespace critters {

// The cache of the player's own public profile. PlayerProfileService stores and publishes it.
class PlayerProfileCache : public BaseCache, public IPlayerProfileWriter {
public:
	PlayerProfileCache();

	const std::string& name() const override { return name_.value(); }
	const std::string& accountId() const override { return accountId_.value(); }
	const std::string& region() const override { return region_.value(); }
	const std::string& pictureUrl() const override { return pictureUrl_.value(); }
	const Metadata& metadata() const override { return metadata_; }
	IEventBinder<bool>& isSet() const override { return isSet_; }
	IEventBinder<std::string>& playerNameBinder() const override { return name_; }
	IEventBinder<std::string>& accountIdBinder() const override { return accountId_; }
	IEventBinder<std::string>& regionBinder() const override { return region_; }
	IEventBinder<std::string>& pictureUrlBinder() const override { return pictureUrl_; }
	IEventBinder<MetadataChange>& metadataBinder() const override { return metadataChanged; }
	IEventBinder<>& onProfileChanged() const override { return profileChanged; }

	void SetCache(const IPlayerProfile& profile) override;
	void SetName(std::string name) override { Edit(name_, std::move(name)); }
	void SetAccountId(std::string accountId) override { Edit(accountId_, std::move(accountId)); }
	void SetRegion(std::string region) override { Edit(region_, std::move(region)); }
	void SetPictureUrl(std::string pictureUrl) override { Edit(pictureUrl_, std::move(pictureUrl)); }
	// Raises metadataChanged but not profileChanged. SetCache relies on this to raise
	// profileChanged just once, after everything is in place.
	void SetMetadata(Metadata metadata) override;
	// A batch of one entry, so writing the value that is already stored raises nothing.
	void SetMetadata(const std::string& key, const std::string& value) override { SetMetadataBatch({{key, value}}); }
	void RemoveMetadata(const std::string& key) override;
	void SetMetadataBatch(const Metadata& batch) override;
	void SetCritterAvatar(const CharacterInformation& character, CharacterAge age) override;

private:
	// Raises profileChanged even if the new text equals the old one, unlike the metadata setters.
	void Edit(BindableEvent<std::string>& text, std::string value);
	// Returns whether anything has changed.
	bool Merge(const Metadata& entries);

	// The events are mutable because the const binder getters hand them out as non-const
	// references, to which listeners bind.
	mutable BindableEvent<bool> isSet_;
	mutable BindableEvent<std::string> name_;
	mutable BindableEvent<std::string> accountId_;
	mutable BindableEvent<std::string> region_;
	mutable BindableEvent<std::string> pictureUrl_;
	// Carries one change at a time. With several entries in a batch it is set once for each that
	// differs, so the full state has to be read from metadata_.
	mutable BindableEvent<MetadataChange> metadataChanged;
	mutable BindableEvent<> profileChanged;
	Metadata metadata_;
};

} // namespace critters
