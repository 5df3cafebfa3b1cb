#pragma once

#include "platform/crosspromo/CrossPromoCacheManager.h"
#include "platform/deeplinks/DeepLinkRecords.h"

namespace Velmora::CrossPromo {

// Click links by some key, loaded and pruned on construction and saved after every change.
class ClickLinkCache {
public:
	using ClickLink = DeepLinks::CrossPromoClickLink;

	ClickLinkCache(std::shared_ptr<CrossPromoCacheManager> cacheManager, std::string cacheId);

	// These two give null when there is none, and do not prune.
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

} // namespace Velmora::CrossPromo
