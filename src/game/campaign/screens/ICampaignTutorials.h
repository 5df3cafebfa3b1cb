#pragma once

#include "velmora/base/events/Disposables.h"

namespace critters {

class CampaignGameplayViewController;
class CharacterInfoTabsViewController;
class MenuTabViewController;
class PartySlotsViewController;
class PopupStackViewController;

// The parts of the campaign screen that tutorials use.
struct CampaignScreenParts {
	std::shared_ptr<PopupStackViewController> popupStack;
	std::shared_ptr<CampaignGameplayViewController> gameplay;
	std::shared_ptr<PartySlotsViewController> partySlots;
	std::shared_ptr<CharacterInfoTabsViewController> infoTabs;
	std::shared_ptr<MenuTabViewController> menuBar;
};

// Adds the tutorials to the campaign screen. The screen gets it from the container; if nothing is registered, there are
// no tutorials.
class ICampaignTutorials {
public:
	virtual ~ICampaignTutorials() = default;

	// Called for each campaign screen when its battle has started. Whatever is added to `owner` is disposed with the
	// screen.
	virtual void PrepareTutorials(const CampaignScreenParts& screen, Disposables& owner) = 0;
};

} // namespace critters
