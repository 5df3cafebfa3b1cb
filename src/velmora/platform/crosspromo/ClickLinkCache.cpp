#include "velmora/platform/crosspromo/ClickLinkCache.h"

namespace velmora::CrossPromo {

ClickLinkCache::ClickLinkCache(std::shared_ptr<CrossPromoCacheManager> cacheManager, std::string cacheId)
	: cacheManager(std::move(cacheManager)),
	  cacheId(std::move(cacheId)),
	  links(this->cacheManager->Load<ClickLink>(this->cacheId)) {
	RemoveExpired();
}

const ClickLinkCache::ClickLink* ClickLinkCache::FindByCampaign(const std::string& campaignId) const {
	for (const auto& [key, link] : links) {
		if (link.campaignId == campaignId) return &link;
	}
	return nullptr;
}

void ClickLinkCache::Store(const std::string& key, ClickLink link) {
	links.Set(key, std::move(link));
	cacheManager->Save(cacheId, links);
}

void ClickLinkCache::RemoveExpired() {
	std::vector<std::string> expired;
	for (const auto& [key, link] : links) {
		if (link.IsExpired()) expired.push_back(key);
	}
	if (expired.empty()) return;
	for (const std::string& key : expired) links.Remove(key);
	cacheManager->Save(cacheId, links);
}

void ClickLinkCache::Clear() {
	links = {};
	cacheManager->Save(cacheId, links);
}

} // namespace velmora::CrossPromo
