#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/profiles/IPlayerProfilesReader.h"
#include "game/profiles/IPlayerProfilesWriter.h"
#include "game/requests/BaseResponse.h"
#include "platform/profiles/IPlayerProfile.h"

#include <string>
#include <vector>

// The backend of the public profiles: their copies in the save, and the way to the platform.
class IPlayerProfileClient {
public:
	using FetchResponse = BaseResponse<IPlayerProfilesWriter::FetchedProfiles>;

	virtual ~IPlayerProfileClient() = default;

	// Stores the profile inside the call. When its turn comes, what is stored by then is sent.
	virtual Task<BaseResponse<bool>> PublishPlayerProfileAsync(
		const Velmora::IPlayerProfile& playerProfile, CancellationToken cancellation) = 0;
	virtual Task<FetchResponse> FetchPublicPlayerProfilesAsync(
		std::vector<std::string> accountIds, CancellationToken cancellation) = 0;
	virtual void StoreCache(const IPlayerProfilesReader::Profiles& profiles) = 0;
	// It then counts as not published.
	virtual void StoreProfile(const Velmora::IPlayerProfile& profile) = 0;
	// The player has a name on this device that the platform may not know yet.
	virtual bool hasUnpublishedName() const = 0;
};
