#pragma once

#include "base/DateTime.h"
#include "platform/profiles/IPlayerProfile.h"

#include <memory>
#include <vector>

class Members;

// A player's public profile, completed so that it can always be shown: who has no name or picture gets ones that follow
// from the account id, the same on every device.
class EnrichedPlayerProfile : public Velmora::IPlayerProfile {
public:
	using StarterCritters = std::vector<std::string>; // species

	EnrichedPlayerProfile() = default;
	// Stands in for a profile that is not at hand.
	EnrichedPlayerProfile(std::string accountId, StarterCritters starterCritters);
	EnrichedPlayerProfile(const IPlayerProfile& source, StarterCritters starterCritters);

	// The species in the picture. Empty for a profile from the save that names none.
	std::string GetAvatarId() const;
	DateTime lastUpdated() const { return lastUpdated_; }

	const std::string& name() const override { return name_; }
	void SetName(std::string name) override { name_ = std::move(name); }
	const std::string& accountId() const override { return accountId_; }
	void SetAccountId(std::string accountId) override { accountId_ = std::move(accountId); }
	const std::string& region() const override { return region_; }
	void SetRegion(std::string region) override { region_ = std::move(region); }
	const std::string& pictureUrl() const override { return pictureUrl_; }
	void SetPictureUrl(std::string pictureUrl) override { pictureUrl_ = std::move(pictureUrl); }
	const Metadata& metadata() const override { return metadata_; }
	void SetMetadata(Metadata metadata) override { metadata_ = std::move(metadata); }

	// The profile if it is this account's, else a stand-in.
	static std::shared_ptr<IPlayerProfile> ValidProfile(
		const std::string& accountId, std::shared_ptr<IPlayerProfile> profile, const StarterCritters& starterCritters);

	void List(Members& m);

private:
	// Names an avatar and its age where the metadata do not.
	void EnrichMetadata();

	Metadata metadata_;
	std::string name_;
	std::string accountId_;
	std::string region_;
	std::string pictureUrl_;
	DateTime lastUpdated_;
	StarterCritters starterCritters; // neither saved nor cloned
};
