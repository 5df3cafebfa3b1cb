#pragma once

#include "base/Owned.h"
#include "base/time/DateTime.h"
#include "platform/popups/records/Popup.h"

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Popups {

class IOffersManager;
class IPopupController;
class IResourcesManager;
class IWebViewController;
struct PTConfig;

struct RemoteImageData {
	std::string imageKey; // of the placeholder
	std::string imageUrl;
	std::string imageName; // of the file
};

struct ProductData {
	std::string id;
	std::string sku;
	std::string type;
	std::int32_t initialSupply = 0; // 0 or less: unlimited
	std::int32_t supply = 0;
};

// What a controller is made with.
struct PopupControllerContext {
	std::shared_ptr<IWebViewController> webView;
	std::shared_ptr<IResourcesManager> resourcesManager;
	bool loadEnabled = true;
	std::shared_ptr<const PTConfig> config;
	std::shared_ptr<IOffersManager> offersManager; // null without a game handler
	std::shared_ptr<IPlatformLogger> logger;
};

// A popup in the form in which it is cached and shown. Each category derives from it and brings its controller.
class IPopupData : public Owned {
public:
	// Takes all but the products.
	explicit IPopupData(const Popup& popup);

	virtual std::string category() const = 0;
	Popup ToPopupEntity() const;

	// The same controller until ResetController.
	std::shared_ptr<IPopupController> CreateController(const PopupControllerContext& context);
	const std::shared_ptr<IPopupController>& controller() const { return controller_; }
	void ResetController() { controller_.reset(); }

	std::string id;
	std::string html; // as received, with its placeholders
	std::string hashHtml;
	std::optional<RemoteImageData> backgroundImage; // the first image
	std::vector<RemoteImageData> images;
	std::vector<ProductData> offers; // an announcement has none
	// In UTC, or of unspecified kind when the service named no zone: then they mean the player's local time.
	std::optional<DateTime> startDate;
	std::optional<DateTime> endDate;
	std::int32_t closeBlockTimeInSeconds = 0;
	std::string metadata;
	std::string offerId;

protected:
	virtual std::shared_ptr<IPopupController> MakeController(const PopupControllerContext& context) = 0;

private:
	std::shared_ptr<IPopupController> controller_;
};

// A product without a price has an empty SKU.
std::vector<ProductData> ToModel(const std::vector<PopupProduct>& products);

} // namespace Velmora::Popups
