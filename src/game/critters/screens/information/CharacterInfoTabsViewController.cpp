/*
 * Builds the configured tabs, loads all their contents into one frame and then shows one at a time
 * by enabling and disabling their controllers. Loading creates the contents, selects the skills
 * tab and only then binds the badges, which need the loaded view. The equipment badge follows a
 * global count, the skills badge the selected critter.
 */
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/data/GameViewConfigs.h"
#include "game/data/IRemoteConfig.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/ui/controllers/MassLoader.h"
#include "game/ui/controllers/ViewControllerFactory.h"

namespace critters {

namespace {

// A free function, because its result goes to the base constructor, before the members of this
// class exist.
std::vector<TabButtonData<CharacterInfoTabType>> ConfiguredTabs(IRemoteConfig& remoteConfig) {
	std::vector<TabButtonData<CharacterInfoTabType>> tabs;
	for (const CharacterInfoTabType tab : remoteConfig.gameViewConfigs().characterTabs)
		tabs.push_back({tab, std::string(ToKey(tab))});
	return tabs;
}

} // namespace

CharacterInfoTabsViewController::CharacterInfoTabsViewController(std::shared_ptr<MenuTabViewController> menuBar,
	std::shared_ptr<ICharacterSelectionHandler> selection, ViewControllerContext& context)
	: BaseTabViewController(ConfiguredTabs(context.remoteConfig), context),
	  menuTabViewController(std::move(menuBar)),
	  characterSelectionHandler(std::move(selection)) {
	disposables.AddPart(notificationDisposables);
}

Task<> CharacterInfoTabsViewController::OnLoadComplete(CancellationToken cancellation) {
	co_await BaseTabViewController::OnLoadComplete(cancellation);
	std::vector<std::shared_ptr<IViewController>> contents;
	for (const CharacterInfoTabType tab : tabs()) {
		tabViews[tab] = Own(
			viewControllerFactory.CreateCharacterInfoTab(menuTabViewController, characterSelectionHandler, tab));
		// Disabled before loading, so that a content based on CharacterInfoBaseViewController
		// remembers the state and hides its view as soon as it is loaded.
		tabViews[tab]->Disable();
		contents.push_back(tabViews[tab]);
	}
	co_await MassLoader::LoadAll(contents, view->frameParent, cancellation);
	// Stops here if the panel was cancelled during loading, before a tab is selected or a binding
	// is added.
	cancellation.ThrowIfCancelled();
	SelectTab(CharacterInfoTabType::Skills);

	disposables.Add(resolver.Reference<IEquipmentsReader>().totalNewItemsBinder().BindAndInvoke(this,
		[this](std::int32_t count) { view->SwitchTabNotifications(CharacterInfoTabType::Equipment, count > 0); }));
	disposables.Add(characterSelectionHandler->selectedCharacterBinder().BindAndInvoke(
		this, &CharacterInfoTabsViewController::OnCharacterSelected));
}

void CharacterInfoTabsViewController::SelectTab(CharacterInfoTabType tab) {
	if (tab == value()) return;
	// value() still holds the former tab here; the base call below changes it, so the former
	// content must be disabled first. Tabs without content yield null and are skipped.
	if (const auto former = tabViews.ValueOr(value(), nullptr)) former->Disable();
	BaseTabViewController::SelectTab(tab);
	if (const auto content = tabViews.ValueOr(tab, nullptr)) content->Enable();
}

void CharacterInfoTabsViewController::OnCharacterSelected(const std::shared_ptr<NewCharacterHandler>& critter) {
	// Drops the binding to the former critter, which could otherwise still switch the badge of the
	// new one.
	notificationDisposables.Dispose();
	if (!critter) return;
	notificationDisposables.Add(critter->upgradeHints().canUnlockSkillBinder().BindAndInvoke(
		this, [this](bool canUnlock) { view->SwitchTabNotifications(CharacterInfoTabType::Skills, canUnlock); }));
}

std::optional<Vector3> CharacterInfoTabsViewController::GetEquipmentsTabUIPosition() const {
	// Empty while there is no view, and also if the configuration leaves out the equipment tab.
	return view ? view->TabPosition(CharacterInfoTabType::Equipment) : std::nullopt;
}

} // namespace critters
