#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/attribution/ISingular.h"
#include "velmora/platform/attribution/SingularAttribution.h"

namespace velmora {

class IAttribution;
class IFacebookInternal;
class IPlatformIdentification;
class IPlatformPlayer;
struct AttributionSettings;

// Configures and starts the device's attribution SDK with the keys of the environment; without keys in the settings it
// is not started. It also passes on the ids by which other services know this install: the platform's own at the start,
// those of other SDKs as soon as they are available.
class PlatformSingular : public Owned, public ISingular, public IDisposable {
public:
	PlatformSingular(IPlatformIdentification& identification, const std::shared_ptr<IPlatformLogger>& logger,
		IFacebookInternal& facebookManager, SingularAnalytics singularAnalytics);
	void Dispose() override;

	OrderedMap<std::string, std::string> GetGlobalProperties() const override;
	bool SetGlobalProperty(const std::string& key, const std::string& value, bool overrideExisting) override;
	void UnsetGlobalProperty(const std::string& key) override;
	void ClearGlobalProperties() override;
	void SetSingularLinkHandler(SingularLinkHandler handler) override { linkHandler = std::move(handler); }
	void SetDeferredDeepLinkHandler(SingularDeferredDeepLinkHandler handler) override {
		ddlHandler = std::move(handler);
	}
	void SendEvent(const std::string& name) override;
	void SendCustomRevenueEvent(const std::string& eventName, const std::string& currency, double amount) override;

	std::string attributionCampaign() const override { return attribution.values().campaign; }
	std::string attributionSource() const override { return attribution.values().source; }
	std::string attributionCreative() const override { return attribution.values().creative; }
	std::string attributionData() const override { return attribution.values().rawData; }
	IEventBinder<>& attributionChanged() override { return attribution.attributionChanged(); }

private:
	void RequestAppInstanceId();
	void ConfigureIdentifiers(IPlatformIdentification& identification, const AttributionSettings& settings);
	void InitializeHandlers();
	void SendFacebookAnonIdEvent();
	void SendAppInstanceIdEvent(const std::string& appInstanceId);
	std::string ReadFacebookAnonId() const;
	void SetCustomUserId(const std::shared_ptr<IPlatformPlayer>& player);

	const SingularAnalytics singularAnalytics;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAttribution> sdk;
	SingularAttribution attribution;
	SingularLinkHandler linkHandler;
	SingularDeferredDeepLinkHandler ddlHandler;
	Disposables disposables;
	bool isDisposed = false;
};

} // namespace velmora
