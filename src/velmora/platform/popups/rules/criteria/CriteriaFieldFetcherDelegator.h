#pragma once

#include "velmora/platform/popups/rules/criteria/ILiveOpsCriteriaFieldFetcher.h"

#include <memory>

namespace velmora::Popups {

class PopupOffersAnalyticsHandler;

// Passes each request to the first module that supports the field. If several modules do, the conflict is reported.
class CriteriaFieldFetcherDelegator : public ILiveOpsCriteriaFieldFetcher {
public:
	explicit CriteriaFieldFetcherDelegator(std::shared_ptr<PopupOffersAnalyticsHandler> analytics)
		: analytics(std::move(analytics)) {}

	CriteriaFieldFetcherDelegator& Add(std::shared_ptr<ILiveOpsCriteriaFieldFetcherModule> module);

	std::optional<CriteriaField> Fetch(const std::string& description) override;
	std::optional<std::vector<CriteriaField>> FetchArray(const std::string& description) override;
	JsonValue AutoFetch(const std::string& description) override;

private:
	ILiveOpsCriteriaFieldFetcherModule* GetFetcherForField(const std::string& description) const;

	const std::shared_ptr<PopupOffersAnalyticsHandler> analytics;
	std::vector<std::shared_ptr<ILiveOpsCriteriaFieldFetcherModule>> modules;
};

} // namespace velmora::Popups
