/*
 * Spreads the lookup of game fields over several modules. The fetch methods ask GetFetcherForField
 * for the module in charge and forward the call to it, or return an empty result if there is none.
 * Modules added first take precedence.
 */
#include "velmora/platform/popups/rules/criteria/CriteriaFieldFetcherDelegator.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

namespace velmora::Popups {

CriteriaFieldFetcherDelegator& CriteriaFieldFetcherDelegator::Add(
	std::shared_ptr<ILiveOpsCriteriaFieldFetcherModule> module) {
	modules.push_back(std::move(module));
	return *this;
}

std::optional<CriteriaField> CriteriaFieldFetcherDelegator::Fetch(const std::string& description) {
	auto* fetcher = GetFetcherForField(description);
	return fetcher ? fetcher->Fetch(description) : std::nullopt;
}

std::optional<std::vector<CriteriaField>> CriteriaFieldFetcherDelegator::FetchArray(const std::string& description) {
	auto* fetcher = GetFetcherForField(description);
	return fetcher ? fetcher->FetchArray(description) : std::nullopt;
}

// CriteriaFieldFetcher passes only the first part of a path, so modules are asked about "player"
// here, but about "player.level" in Fetch.
JsonValue CriteriaFieldFetcherDelegator::AutoFetch(const std::string& description) {
	auto* fetcher = GetFetcherForField(description);
	return fetcher ? fetcher->AutoFetch(description) : JsonValue();
}

ILiveOpsCriteriaFieldFetcherModule* CriteriaFieldFetcherDelegator::GetFetcherForField(
	const std::string& description) const {
	ILiveOpsCriteriaFieldFetcherModule* first = nullptr;
	std::vector<std::string> names;
	// The loop goes on after the first match just to collect the names for the conflict event.
	for (const auto& candidate : modules) {
		if (!candidate->CanFetchField(description)) continue;
		if (!first) first = candidate.get();
		names.push_back(candidate->name());
	}
	if (names.size() > 1) {
		analytics->SendEvent(
			"ra:criteria-field-fetcher-conflict", {{"fetchers", Join(names, ",")}, {"description", description}});
	}
	return first;
}

} // namespace velmora::Popups
