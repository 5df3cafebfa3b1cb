#pragma once

#include "velmora/platform/popups/records/ComponentConfig.h"
#include "velmora/platform/popups/records/Offer.h"

#include <memory>

namespace velmora {

class Object;

namespace Popups {

// An action requested by a popup page. For the link "popuptool://claim?gift=7", the name is "claim" and the metadata
// contains gift = 7.
struct PopupAction {
	std::string name;
	TextMap metadata;
	std::string scheme;
};

// The callbacks by which the game takes part in showing popups.
class IPopupGameHandler {
public:
	virtual ~IPopupGameHandler() = default;

	virtual void ExecutePopupClickAction(const PopupAction& action) = 0;
	// Return false to put popups off, for example in the middle of a round.
	virtual bool MayGameShowPopups() = 0;
	// Returns whether the offer may be shown. One that is refused counts as over, so its player journey goes on without
	// it. To put popups off, use MayGameShowPopups. Both arguments may be null.
	virtual bool ValidatePopup(const Popup* popup, const Offer* offer) = 0;
	// The localized price of a product in the app store, or an empty text.
	virtual std::string GetLocalizedPriceFromSku(const std::string& sku) = 0;
};

// Creates the content of page elements that select it through the HTML attribute "custom-renderer".
class ICustomObjectRenderer {
public:
	virtual ~ICustomObjectRenderer() = default;
	virtual void Create(const CustomConfig& config, Object& element) = 0;
};

} // namespace Popups

struct PopupOffersOptions {
	// The engine font for each font family used in pages, whatever its case. "default" is used for all others.
	Popups::TextMap popupFonts = {};
	// Without a handler, only announcements are shown.
	std::shared_ptr<Popups::IPopupGameHandler> popupGameHandler = {};
	OrderedMap<std::string, std::shared_ptr<Popups::ICustomObjectRenderer>> popupCustomObjectRenderers = {};
};

} // namespace velmora
