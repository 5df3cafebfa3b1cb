#pragma once

#include "platform/popups/records/ComponentConfig.h"
#include "platform/popups/records/Offer.h"

#include <memory>

class Object;

namespace Velmora {

namespace Popups {

// What a popup's page asked for: "popuptool://claim?gift=7" has the name "claim" and the metadata gift = 7.
struct PopupAction {
	std::string name;
	TextMap metadata;
	std::string scheme;
};

// The game's part in showing popups.
class IPopupGameHandler {
public:
	virtual ~IPopupGameHandler() = default;

	virtual void ExecutePopupClickAction(const PopupAction& action) = 0;
	// While it is false, popups wait.
	virtual bool MayGameShowPopups() = 0;
	// Whether the offer may be shown. Either may be null.
	virtual bool ValidatePopup(const Popup* popup, const Offer* offer) = 0;
	// The price text of the app store's product; empty when there is no such product.
	virtual std::string GetLocalizedPriceFromSku(const std::string& sku) = 0;
};

// Builds the content of elements whose attribute "custom-renderer" names it.
class ICustomObjectRenderer {
public:
	virtual ~ICustomObjectRenderer() = default;
	virtual void Create(const CustomConfig& config, Object& element) = 0;
};

} // namespace Popups

struct PopupOffersOptions {
	// The engine's font for each font family of the pages. The entry "default" serves all others.
	Popups::TextMap popupFonts = {};
	// Without it, only announcements are shown.
	std::shared_ptr<Popups::IPopupGameHandler> popupGameHandler = {};
	OrderedMap<std::string, std::shared_ptr<Popups::ICustomObjectRenderer>> popupCustomObjectRenderers = {};
};

} // namespace Velmora
