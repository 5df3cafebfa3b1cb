#pragma once

#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/deeplinks/DeepLinkRecords.h"

namespace velmora::DeepLinks {

// The REST client of the deep link service: short links, install events and cross-promotion. Each response holds a
// single member with the record, which the functions return.
class DeepLinkApi : public Owned {
public:
	explicit DeepLinkApi(std::shared_ptr<IPlatformNetworkingInternal> networking);

	Task<Result<DeepLinkData>> CreateDeepLink(const CreateDeepLinkRequest& request);
	Task<Result<DeepLinkData>> GetDeepLink(const std::string& shortId);
	Task<Result<InstallEvent>> CreateInstallEvent(const CreateInstallEventRequest& request);
	Task<Result<std::vector<InstallEvent>>> ListInstalls(const Device& device);
	Task<Result<>> DeleteInstalls(Device device);
	Task<Result<CrossPromoCampaign>> CreateCrossPromoCampaign(const CreateCrossPromoCampaignRequest& request);
	Task<Result<CrossPromoClickLink>> CreateCrossPromoClickLink(const CreateCrossPromoClickLinkRequest& request);
	// Uses a shorter timeout, since the player is waiting for a popup.
	Task<Result<CrossPromoClickLink>> GetClickLinkById(const std::string& id);

private:
	template<class T>
	Task<Result<T>> Send(std::string member, NetworkRequest request);

	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::string baseUrl;
};

} // namespace velmora::DeepLinks
