#pragma once

#include "game/profiles/IPlayerProfilesReader.h"
#include "game/profiles/IPlayerProfilesWriter.h"
#include "game/requests/BaseResponse.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

#include <string>
#include <vector>

namespace critters {

// The backend of the public profiles. It stores them in the save, and fetches and publishes them through the platform.
class IPlayerProfileClient {
public:
	using FetchResponse = BaseResponse<IPlayerProfilesWriter::FetchedProfiles>;

	virtual ~IPlayerProfileClient() = default;

	// Stores the profile at once and queues a request to publish it. The request sends what is stored by then.
	virtual Task<BaseResponse<bool>> PublishPlayerProfileAsync(
		const IPlayerProfile& playerProfile, CancellationToken cancellation) = 0;
	virtual Task<FetchResponse> FetchPublicPlayerProfilesAsync(
		std::vector<std::string> accountIds, CancellationToken cancellation) = 0;
	virtual void StoreCache(const IPlayerProfilesReader::Profiles& profiles) = 0;
	// Marks the profile as not published.
	virtual void StoreProfile(const IPlayerProfile& profile) = 0;
	// Whether the player has edited the profile on this device and it is not published yet.
	virtual bool hasUnpublishedEdits() const = 0;
};

} // namespace critters
