#pragma once

#include "game/save/BaseStorage.h"
#include "platform/profiles/IPlayerProfile.h"

// The player's own public profile, as it was last built or published from this device.
class PlayerProfileStorage : public BaseStorage<PlayerProfileStorage>, public Velmora::IPlayerProfile {
public:
	NAMED(PlayerProfileStorage);

	// Whether the profile service has accepted the profile as it stands here.
	bool published = false;

	// Takes over the profile, which then counts as not published.
	void Set(const IPlayerProfile& profile);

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

	bool saveOnCloud() const override { return false; }
	void List(Members& m);

private:
	std::string name_;
	std::string accountId_;
	std::string region_;
	std::string pictureUrl_;
	Metadata metadata_;
};
