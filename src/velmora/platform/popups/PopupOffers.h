#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/popups/IPopups.h"
#include "velmora/platform/popups/PTConfig.h"

namespace velmora {
class VelmoraPlatform;
class IPlatformIdentification;
} // namespace velmora

namespace velmora::Popups {

class NativeViewController;
class OffersTool;
class PopupTool;
class RemoteActions;
struct PopupOffersSettings;

// The platform's service for popups and offers. Creates and connects its parts (HTTP clients, view, PopupTool,
// OffersTool and RemoteActions), forwards calls to them, and retries waiting popups every three seconds.
class PopupOffers : public Owned, public IPopupsInternal, public IOffers, public IDisposable {
public:
	PopupOffers(const VelmoraPlatform& platform, const LiveOpsOptions& liveOpsOptions,
		const PopupOffersOptions& options, const std::shared_ptr<IPlatformLogger>& logger);

	bool isInitialized() const override { return isInitialized_; }
	void GetCache(Callback<PopupsById> success, Callback<PlatformError> failure) override;
	void GetCache(Callback<OffersById> success, Callback<PlatformError> failure) override;
	void TryShowingPopup(const Popup& popup, ShowCallback result) override;
	void TryShowingPopupById(const std::string& popupId, ShowCallback result) override;
	bool IsPopupDownloaded(const std::string& popupId) const override;
	IEventBinder<std::vector<Popup>>& onPopupsDownloaded() override;
	IEventBinder<std::vector<Popup>>& onPopupDownloaded() override;
	IEventBinder<PopupEnd>& onPopupEnded() override;
	IEventBinder<std::string>& onPopupDelivered() override;
	IEventBinder<std::string>& onPopupClicked() override;
	void Dispose() override;

	PopupTool& popupTool() const { return *popupTool_; }
	OffersTool& offersTool() const { return *offersTool_; }
	NativeViewController& viewController() const { return *viewController_; }
	// Gives games access to the shared services for their own extensions.
	const PTConfig& configuration() const { return *config; }

private:
	void Configure(const VelmoraPlatform& platform, const PopupOffersSettings& settings);
	void CreateView();
	void StartOffers(const PopupOffersSettings& settings);
	void StartRemoteActions(const VelmoraPlatform& platform, const PopupOffersSettings& settings);
	void RetryPopupRendering();
	void RequestShow(const Popup& popup);

	const std::shared_ptr<PTConfig> config = std::make_shared<PTConfig>();
	const std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<NativeViewController> viewController_;
	std::shared_ptr<PopupTool> popupTool_;
	std::shared_ptr<OffersTool> offersTool_;
	std::shared_ptr<RemoteActions> remoteActions;
	bool isInitialized_ = false;
	bool isDisposed = false;
};

} // namespace velmora::Popups
