#pragma once

#include "game/ui/controllers/ViewControllerContext.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "velmora/base/text/TypeNames.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/injection/Container.h"

namespace velmora {
class LocalizedString;
struct Color;
} // namespace velmora

namespace critters {

enum class MenuTabType : std::uint8_t;
enum class UIButtonIcon : std::uint8_t;
class CharacterInfoTabsViewController;
class EquipmentHandler;
class IAsyncSpriteProvider;
class ICharacterInstance;
class ICharacterSelectionHandler;
class IClickable;
class IPartyProvider;
class IRewarder;
class MenuTabViewController;
class NewCharacterHandler;
class NewSkillHandler;
class PartySlotsViewController;
class PopupStackViewController;
class Reward;
class SmartOORPopupViewController;
class StoreProductInstanceV2;
struct AreaData;
struct AreaIndex;
struct DungeonConfig;
struct FeatureUnlockInformation;
struct OptionsSelectionSetup;

// The factory for all popups. It also hands them to the popup stack, which loads and opens them. A popup disposes
// itself, so the result may be ignored. Each function is defined in the <Feature>Screens.cpp of its feature.
class PopupFactory final : public Owned {
public:
	using Popup = std::shared_ptr<IPopup>;
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Equipment = std::shared_ptr<EquipmentHandler>;
	using Party = std::shared_ptr<IPartyProvider>;
	using Product = std::shared_ptr<StoreProductInstanceV2>;
	using ClickableGetter = std::function<Ref<IClickable>()>;

	// Hides the other popups while this one is shown.
	static constexpr PopupPresentationArgs DefaultPresentationArgs{.showBehavior = PopupShowBehavior::HideAll,
		.backgroundType = PopupBackgroundType::Dark,
		.closeOnBackgroundClick = true,
		.closeOnEscape = true};
	// Shown on top of the other popups.
	static constexpr PopupPresentationArgs DetailPresentation = DefaultPresentationArgs.With(PopupShowBehavior::None);
	// A whole screen, which leaves the menu bar visible.
	static constexpr PopupPresentationArgs MenuPresentation{.showBehavior = PopupShowBehavior::None,
		.backgroundType = PopupBackgroundType::Hidden,
		.closeOnEscape = true,
		.showMenuBar = true,
		.stopRenderingGameplay = true};

	PopupFactory(Scope& resolver, IRemoteConfig& remoteConfig, ViewControllerFactory& viewControllerFactory)
		: resolver(resolver), remoteConfig(remoteConfig), viewControllerFactory(viewControllerFactory) {}

	// Creates a popup without showing it. The constructor gets these arguments, followed by the ViewControllerContext.
	// The class needs a NAMED: analytics knows the popup by that name.
	template<class T, class... Arguments>
	std::shared_ptr<T> Create(Arguments&&... arguments) {
		auto popup = resolver.Create<T>(std::forward<Arguments>(arguments)...);
		popup->SetPopupName(NameOfType<T>().shortName);
		return popup;
	}
	// An enqueued popup is shown once all others are closed.
	void Show(Popup popup, const PopupPresentationArgs& presentation, bool enqueue = false);
	template<class T, class... Arguments>
	std::shared_ptr<T> Push(const PopupPresentationArgs& presentation, Arguments&&... arguments) {
		return PushOrEnqueue<T>(false, presentation, std::forward<Arguments>(arguments)...);
	}
	template<class T, class... Arguments>
	std::shared_ptr<T> PushOrEnqueue(
		bool enqueue, const PopupPresentationArgs& presentation, Arguments&&... arguments) {
		auto popup = Create<T>(std::forward<Arguments>(arguments)...);
		Show(popup, presentation, enqueue);
		return popup;
	}

	// Questions. The result is null if the player has chosen not to be asked again: the remembered answer runs at once.
	Popup CreateOptionsPopup(const OptionsSelectionSetup& setup, const PopupPresentationArgs& presentation);
	Popup CreateOptionsPopup(const OptionsSelectionSetup& setup, PopupShowBehavior showBehavior,
		const PopupPresentationArgs& presentation = DefaultPresentationArgs);

	// The popup that belongs to a tab of the menu bar. Throws ArgumentException for Undefined.
	Popup CreateMenuPopup(MenuTabType menuTabType, Critter selectedCritter);
	Popup CreateDexMenuPopup();
	Popup CreateCampaignMapPopup();
	Popup CreateBreedingPopup();
	Popup CreateRosterPopup(Critter selectedCritter);
	Popup CreateTrainPopup(Critter selectedCritter);
	Popup CreateDungeonList();

	// The store. OpenShop opens it as the player would, through the menu bar.
	void OpenShop(TargetSection targetSection);
	Popup CreateStorePopup(const PopupPresentationArgs& presentation, TargetSection targetSection);
	Popup CreateOfferPopup(Product product);
	// Sets autoClaim and returns null for a product that can be claimed without a confirmation.
	Popup CreatePurchaseConfirmation(Product product, bool& autoClaim);
	Popup CreatePurchaseConfirmationPopup(Product product);
	Popup CreatePurchaseSuccess(Product product);
	// For a player who cannot pay. Both take the full price, not the missing amount.
	std::shared_ptr<SmartOORPopupViewController> CreateSmartOORPopup(ItemType itemType, std::int64_t requiredAmount);
	Popup CreateSmartGemsPurchase(std::int64_t requiredHardCurrency);
	Popup CreateOutOfResources(ItemType itemType, const PopupPresentationArgs& presentation);

	// Details.
	Popup CreateCharacterDetails(std::shared_ptr<ICharacterInstance> critter);
	Popup CreateItemDetails(ItemType itemType, std::int64_t amount);
	Popup CreateEquipmentDetails(Equipment equipment);
	Popup CreateTotalStatsPopup(Critter critter);
	Popup CreateTraitAffinityPopup();
	Popup CreateCharacterPresenterPopup(
		Critter critter, CharacterPresenterType presenterType, const PopupPresentationArgs& presentation);
	void OpenCharacterPresenter(Critter critter, CharacterPresenterType presenterType);

	// The party.
	Popup CreatePartySelection(Party party, const LocalizedString& confirmationText, UIButtonIcon confirmationIcon,
		const Color& costTextColor, std::shared_ptr<DungeonConfig> dungeon);
	Popup CreatePartyManagement(Party party);

	// Training.
	Popup CreateSkillUnlockPopup(Critter critter, std::int32_t skillIndex);
	Popup CreateRankUpPopup(PopupShowBehavior showBehavior, Critter critter);
	Popup CreateSkillUpPopup(PopupShowBehavior showBehavior, std::shared_ptr<NewSkillHandler> skill, Critter critter,
		std::int32_t formerLevel, bool enqueue);
	Popup CreateEvolutionGuidePopup();
	Popup CreateCharacterEvolutionPopup(bool isNewEvolution, Critter critter);

	// Equipment.
	Popup CreateEquipmentUpgrade(Equipment equipment, Critter equippedOn, bool smartPurchaseMode);
	Popup CreateEquipmentSell();

	// The dex. With a target critter it opens at that species, on the baby or the adult form. Closes all other popups
	// unless it is enqueued.
	Popup CreateDexPopup(bool openAchievementsTab, bool hasCrittersToCollect, const std::string& targetCritterId,
		bool presentBaby, bool presentAdult, bool enqueue);
	Popup CreateDexLeaderboardPopup();
	Popup CreateDexScoreSystem();

	// Daily activities, profile and settings.
	Popup CreateStageLeaderboardPopup();
	Popup CreatePlayerProfileEditPopup();
	Popup CreateQuests();
	Popup CreateFeaturesUnlockPreview();
	Popup CreateFeatureUnlockFtuePopup(std::shared_ptr<FeatureUnlockInformation> feature);
	Popup CreateAfkRewards(std::shared_ptr<IRewarder> gameplayRewarder);
	Popup CreateAfkDetails();
	Popup CreateSettingsPopup();
	Popup CreateRateUsPopup();

	// Dialogues.
	Popup CreateDialoguePopup(std::shared_ptr<IAsyncSpriteProvider> speaker, const std::string& nameKey,
		const std::string& dialogueKey, const std::string& soundAddress, bool enqueue, bool isCritter,
		PopupShowBehavior showBehavior);
	Popup CreateDialoguePopup(std::shared_ptr<IAsyncSpriteProvider> speaker, const std::string& nameKey,
		const std::string& dialogueKey, const std::vector<std::string>& dialogueArguments,
		const std::string& soundAddress, bool enqueue, bool isCritter, PopupShowBehavior showBehavior);

	// The hand of a tutorial, which points at one or several elements that the player must tap in turn.
	// handFlagsPerStep mirrors the hand at each step; if empty, handFlags applies to all.
	Popup CreateInteractionPromptPopup(
		Ref<IClickable> clickable, bool enqueue, PopupShowBehavior showBehavior, HandFlags handFlags);
	Popup CreateInteractionPromptPopup(
		ClickableGetter getter, bool enqueue, PopupShowBehavior showBehavior, HandFlags handFlags);
	Popup CreateInteractionPromptPopup(std::vector<ClickableGetter> getters, bool enqueue,
		PopupShowBehavior showBehavior, HandFlags handFlags, std::vector<HandFlags> handFlagsPerStep = {},
		std::optional<TimeSpan> delay = {});

	// The ends of battles.
	Popup CreateDungeonVictory(std::vector<std::shared_ptr<Reward>> rewards);
	Popup CreateDungeonDefeat();
	Popup CreateDefeatedPopup();
	Popup CreateContextualDefeatPopup(std::shared_ptr<MenuTabViewController> menuBar,
		std::shared_ptr<PartySlotsViewController> partySlots, std::shared_ptr<CharacterInfoTabsViewController> infoTabs,
		std::shared_ptr<ICharacterSelectionHandler> selection);

	// The map.
	Popup CreateLevelSelectPopup(const AreaIndex& area, const PopupPresentationArgs& presentation);
	// Returns null and shows nothing: a region is a page of the map popup, not a popup of its own.
	Popup CreateRegionMapPopup(
		const AreaData&, std::int32_t, std::function<void(AreaIndex)>, const PopupPresentationArgs&);

	// Animates rewards over the popups. Like the popup stack, it is null until the main view is loaded.
	const std::shared_ptr<IRewarder>& rewarder() const { return rewarder_; }
	const std::shared_ptr<PopupStackViewController>& popupStack() const { return popupStack_; }
	void AssignPopupStack(std::shared_ptr<PopupStackViewController> stack) { popupStack_ = std::move(stack); }
	void AssignRewarderViewController(std::shared_ptr<IRewarder> rewarder) { rewarder_ = std::move(rewarder); }
	void AssignMainMenuProvider(std::weak_ptr<MenuTabViewController> menuBar) { mainMenuProvider = std::move(menuBar); }
	// Null while there is no menu bar.
	std::shared_ptr<MenuTabViewController> mainMenu() const { return mainMenuProvider.lock(); }

private:
	Scope& resolver;
	IRemoteConfig& remoteConfig;
	ViewControllerFactory& viewControllerFactory;
	std::shared_ptr<PopupStackViewController> popupStack_;
	std::shared_ptr<IRewarder> rewarder_;
	std::weak_ptr<MenuTabViewController> mainMenuProvider;
};

} // namespace critters
