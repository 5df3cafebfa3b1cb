#pragma once

#include "velmora/platform/crosspromo/CrossPromoCacheManager.h"
#include "velmora/platform/deeplinks/DeepLinkRecords.h"

namespace velmora::CrossPromo {

// A persistent map of click links. It drops expired links when loaded, and is saved after every change.
class ClickLinkCache {
public:
	using ClickLink = DeepLinks::CrossPromoClickLink;

	ClickLinkCache(std::shared_ptr<CrossPromoCacheManager> cacheManager, std::string cacheId);

	// Both return null when there is no such link. They may return expired links.
	const ClickLink* Find(const std::string& key) const { return links.Find(key); }
	const ClickLink* FindByCampaign(const std::string& campaignId) const;

	void Store(const std::string& key, ClickLink link);
	void RemoveExpired();
	void Clear();

private:
	std::shared_ptr<CrossPromoCacheManager> cacheManager;
	std::string cacheId;
	OrderedMap<std::string, ClickLink> links;
};

} // namespace velmora::CrossPromo
