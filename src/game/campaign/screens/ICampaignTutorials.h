#pragma once

#include "base/events/Disposables.h"

class CampaignGameplayViewController;
class CharacterInfoTabsViewController;
class MenuTabViewController;
class PartySlotsViewController;
class PopupStackViewController;

// The parts of the campaign screen that tutorials point at and wait for.
struct CampaignScreenParts {
	std::shared_ptr<PopupStackViewController> popupStack;
	std::shared_ptr<CampaignGameplayViewController> gameplay;
	std::shared_ptr<PartySlotsViewController> partySlots;
	std::shared_ptr<CharacterInfoTabsViewController> infoTabs;
	std::shared_ptr<MenuTabViewController> menuBar;
};

// Brings the scripted tutorials to the campaign screen. The screen asks the container for it; without a registration
// there are no tutorials.
class ICampaignTutorials {
public:
	virtual ~ICampaignTutorials() = default;

	// Called for each campaign screen once its battle runs. What is added to the owner is disposed with that screen.
	virtual void PrepareTutorials(const CampaignScreenParts& screen, Disposables& owner) = 0;
};
