#pragma once

#include "game/critters/screens/information/CharacterInfoTabsView.h"
#include "game/critters/screens/information/ICharacterInfoTabSelectionHandler.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "game/ui/tabs/BaseTabViewController.h"

namespace critters {

class MenuTabViewController;

// The panel with tabs for the selected party member. The remote configuration defines which tabs it has. The content of
// each tab follows the selection by itself; this controller switches between them and updates their notification
// badges.
class CharacterInfoTabsViewController final : public BaseTabViewController<CharacterInfoTabsView, CharacterInfoTabType>,
											  public ICharacterInfoTabSelectionHandler,
											  public ICharacterTabUIPositionProvider {
public:
	// Throws ArgumentException when the configuration lists an undefined tab.
	CharacterInfoTabsViewController(std::shared_ptr<MenuTabViewController> menuBar,
		std::shared_ptr<ICharacterSelectionHandler> selection, ViewControllerContext& context);

	void SelectTab(CharacterInfoTabType tab) override;
	void Set(CharacterInfoTabType tab) override { SelectTab(tab); }
	IEventBinder<CharacterInfoTabType>& selectedTabBinder() override { return selectedTab(); }

	// Both return null if the panel has no such tab.
	Ref<TabButton> GetButton(CharacterInfoTabType tab) const { return view->FindButton(tab); }
	// Throws InvalidOperationException if the tab's controller is not a T.
	template<class T>
	std::shared_ptr<T> GetViewController(CharacterInfoTabType tab) const {
		const auto content = tabViews.ValueOr(tab, nullptr);
		auto typed = std::dynamic_pointer_cast<T>(content);
		if (content && !typed) throw InvalidOperationException("The tab " + NameOf(tab) + " has another controller");
		return typed;
	}

	std::optional<Vector3> GetEquipmentsTabUIPosition() const override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnCharacterSelected(const std::shared_ptr<NewCharacterHandler>& critter);

	const std::shared_ptr<MenuTabViewController> menuTabViewController;
	const std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler;
	OrderedMap<CharacterInfoTabType, std::shared_ptr<IViewController>> tabViews;
	Disposables notificationDisposables;
};

} // namespace critters
