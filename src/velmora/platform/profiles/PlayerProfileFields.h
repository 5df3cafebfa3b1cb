#pragma once

#include "velmora/platform/profiles/IPlayerProfile.h"

namespace velmora {

// Implements IPlayerProfile with plain fields. Derived classes define the serialization and may add fields.
class PlayerProfileFields : public IPlayerProfile {
public:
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

protected:
	std::string name_;
	std::string accountId_;
	std::string region_;
	std::string pictureUrl_;
	Metadata metadata_;
};

} // namespace velmora
