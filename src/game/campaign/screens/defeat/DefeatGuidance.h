#pragma once

#include "game/campaign/screens/defeat/ImprovementOpportunities.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/party/screens/slots/PartySlotsViewController.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Guides the player with the tutorial's pointing hand to the screen where a suggestion can be followed. It continues
// after the defeat popup has closed, and ends with the campaign screen.
class DefeatGuidance final : public Owned {
public:
	// The parts of the campaign screen that the hand can point at.
	struct Screens {
		std::shared_ptr<MenuTabViewController> menuBar;
		std::shared_ptr<PartySlotsViewController> partySlots;
		std::shared_ptr<CharacterInfoTabsViewController> infoTabs;
		std::shared_ptr<ICharacterSelectionHandler> selection;
	};

	DefeatGuidance(Screens screens, PopupFactory& popupFactory)
		: screens(std::move(screens)), popupFactory(popupFactory) {}

	Task<> OpenPartyMenu();
	Task<> OpenTrainMenuFromCharacter(ImprovementTarget target);
	Task<> OpenEquipmentMenu(ImprovementTarget target, bool promptUpgrade);

private:
	struct Steps {
		std::vector<PopupFactory::ClickableGetter> getters;
		std::vector<HandFlags> hands;

		// The getter is called only while its screen exists.
		template<class Screen, class Getter>
		Steps& Add(std::shared_ptr<Screen> screen, Getter getter, HandFlags hand = HandFlags::None) {
			getters.push_back([screen, getter]() -> Ref<IClickable> {
				if (!screen || !screen->view) return nullptr;
				return getter(*screen);
			});
			hands.push_back(hand);
			return *this;
		}
	};

	// Completes when the prompt closes.
	Task<> Prompt(Steps steps, bool enqueue);
	// Returns null if the roster popup does not open in time.
	Task<std::shared_ptr<RosterPopupViewController>> WaitForRoster();
	auto DisableBackKey();
	CancellationToken campaignEnd() const { return screens.menuBar->disposeToken(); }

	const Screens screens;
	PopupFactory& popupFactory;
};

} // namespace critters
