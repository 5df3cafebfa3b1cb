#pragma once

#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/profiles/IPlayerProfile.h"
#include "velmora/platform/profiles/IPlayerProfileManager.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

// Wraps the callbacks of the platform's profile manager as tasks. An error throws PlatformRequestException.
namespace ProfileRequests {

using Manager = IPlayerProfileManager;
using Profile = std::shared_ptr<IPlayerProfile>;

Task<Profile> FetchOwn(Manager& manager, CancellationToken cancellation);
Task<Manager::Profiles> FetchPublic(
	Manager& manager, const std::vector<std::string>& accountIds, CancellationToken cancellation);
Task<Profile> Publish(Manager& manager, Profile profile, CancellationToken cancellation);

} // namespace ProfileRequests

} // namespace critters
