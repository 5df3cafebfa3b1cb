#pragma once

#include "velmora/base/Owned.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/platform/popups/records/Popup.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Popups {

class IOffersManager;
class IPopupController;
class IResourcesManager;
class IWebViewController;
struct PTConfig;

struct RemoteImageData {
	std::string imageKey; // key of the placeholder
	std::string imageUrl;
	std::string imageName; // file name
};

struct ProductData {
	std::string id;
	std::string sku;
	std::string type;
	std::int32_t initialSupply = 0; // 0 or less: unlimited
	std::int32_t supply = 0;
};

// The dependencies of a popup controller.
struct PopupControllerContext {
	std::shared_ptr<IWebViewController> webView;
	std::shared_ptr<IResourcesManager> resourcesManager;
	bool loadEnabled = true;
	std::shared_ptr<const PTConfig> config;
	std::shared_ptr<IOffersManager> offersManager; // null without a game handler
	std::shared_ptr<IPlatformLogger> logger;
};

// A popup as it is cached and displayed. Each popup category has a derived class that creates its controller.
class IPopupData : public Owned {
public:
	// Copies everything except the products.
	explicit IPopupData(const Popup& popup);

	virtual std::string category() const = 0;
	Popup ToPopupEntity() const;

	// Returns the same controller until ResetController is called.
	std::shared_ptr<IPopupController> CreateController(const PopupControllerContext& context);
	const std::shared_ptr<IPopupController>& controller() const { return controller_; }
	void ResetController() { controller_.reset(); }

	std::string id;
	std::string html; // as received, with placeholders
	std::string hashHtml;
	std::optional<RemoteImageData> backgroundImage; // the first image
	std::vector<RemoteImageData> images;
	std::vector<ProductData> offers; // empty for announcements
	// In UTC, or without a time zone if the service specified none. Then they refer to the player's local time.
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

// Products without a price get an empty SKU.
std::vector<ProductData> ToModel(const std::vector<PopupProduct>& products);

} // namespace velmora::Popups
