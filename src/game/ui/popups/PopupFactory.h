#pragma once

#include "base/time/TimeSpan.h"
#include "engine/injection/Container.h"
#include "game/ui/controllers/ViewControllerContext.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupPresentationArgs.h"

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
struct Color;
struct DungeonConfig;
struct FeatureUnlockInformation;
struct OptionsSelectionSetup;
namespace Velmora {
class LocalizedString;
}

// Makes every popup of the game and hands it to the popup stack, which loads and opens it. The popup disposes itself,
// so a caller may ignore what is returned. Each operation is defined with its popup, in the <Feature>Screens.cpp of its
// feature.
class PopupFactory final : public Owned {
public:
	using Popup = std::shared_ptr<IPopup>;
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Equipment = std::shared_ptr<EquipmentHandler>;
	using Party = std::shared_ptr<IPartyProvider>;
	using Product = std::shared_ptr<StoreProductInstanceV2>;
	using ClickableGetter = std::function<Ref<IClickable>()>;

	// In place of the other popups.
	static constexpr PopupPresentationArgs DefaultPresentationArgs{.showBehavior = PopupShowBehavior::HideAll,
		.backgroundType = PopupBackgroundType::Dark,
		.closeOnBackgroundClick = true,
		.closeOnEscape = true};
	// Above the other popups.
	static constexpr PopupPresentationArgs DetailPresentation = DefaultPresentationArgs.With(PopupShowBehavior::None);
	// A whole screen above the menu bar.
	static constexpr PopupPresentationArgs MenuPresentation{.showBehavior = PopupShowBehavior::None,
		.backgroundType = PopupBackgroundType::Hidden,
		.closeOnEscape = true,
		.showMenuBar = true,
		.stopRenderingGameplay = true};

	PopupFactory(Scope& resolver, IRemoteConfig& remoteConfig, ViewControllerFactory& viewControllerFactory)
		: resolver(resolver), remoteConfig(remoteConfig), viewControllerFactory(viewControllerFactory) {}

	// What the operations are made of. A popup's constructor takes these arguments, then the ViewControllerContext.
	template<class T, class... Arguments>
	std::shared_ptr<T> Create(Arguments&&... arguments) {
		return resolver.Create<T>(std::forward<Arguments>(arguments)...);
	}
	// Enqueued, it waits until no other popup is shown.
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

	// Questions. They give null when a remembered answer has run and nothing is shown.
	Popup CreateOptionsPopup(const OptionsSelectionSetup& setup, const PopupPresentationArgs& presentation);
	Popup CreateOptionsPopup(const OptionsSelectionSetup& setup, PopupShowBehavior showBehavior,
		const PopupPresentationArgs& presentation = DefaultPresentationArgs);

	// The popup behind a tab of the menu bar. Throws ArgumentException for Undefined.
	Popup CreateMenuPopup(MenuTabType menuTabType, Critter selectedCritter);
	Popup CreateDexMenuPopup();
	Popup CreateCampaignMapPopup();
	Popup CreateBreedingPopup();
	Popup CreateRosterPopup(Critter selectedCritter);
	Popup CreateTrainPopup(Critter selectedCritter);
	Popup CreateDungeonList();

	// The store. OpenShop goes through the menu bar.
	void OpenShop(TargetSection targetSection);
	Popup CreateStorePopup(const PopupPresentationArgs& presentation, TargetSection targetSection);
	Popup CreateOfferPopup(Product product);
	// Null, with autoClaim set, for what the caller can claim without asking.
	Popup CreatePurchaseConfirmation(Product product, bool& autoClaim);
	Popup CreatePurchaseConfirmationPopup(Product product);
	Popup CreatePurchaseSuccess(Product product);
	// Both take the whole price, not the shortfall.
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
	Popup CreatePartySelection(Party party, const Velmora::LocalizedString& confirmationText,
		UIButtonIcon confirmationIcon, const Color& costTextColor, std::shared_ptr<DungeonConfig> dungeon);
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

	// The dex. Aimed at a species, it presents its baby or adult. Unless it is enqueued, it closes all other popups.
	Popup CreateDexPopup(bool openAchievementsTab, bool hasCrittersToCollect, const std::string& targetCritterId,
		bool presentBaby, bool presentAdult, bool enqueue);
	Popup CreateDexLeaderboardPopup();
	Popup CreateDexScoreSystem();

	// The player's day.
	Popup CreateStageLeaderboardPopup();
	Popup CreatePlayerProfileEditPopup();
	Popup CreateQuests();
	Popup CreateFeaturesUnlockPreview();
	Popup CreateFeatureUnlockFtuePopup(std::shared_ptr<FeatureUnlockInformation> feature);
	Popup CreateAfkRewards(std::shared_ptr<IRewarder> gameplayRewarder);
	Popup CreateAfkDetails();
	Popup CreateSettingsPopup();
	Popup CreateRateUsPopup();

	// Somebody speaks.
	Popup CreateDialoguePopup(std::shared_ptr<IAsyncSpriteProvider> speaker, const std::string& nameKey,
		const std::string& dialogueKey, const std::string& soundAddress, bool enqueue, bool isCritter,
		PopupShowBehavior showBehavior);
	Popup CreateDialoguePopup(std::shared_ptr<IAsyncSpriteProvider> speaker, const std::string& nameKey,
		const std::string& dialogueKey, const std::vector<std::string>& dialogueArguments,
		const std::string& soundAddress, bool enqueue, bool isCritter, PopupShowBehavior showBehavior);

	// A hand points at something to tap, or at several things in turn. Without flags for each step, handFlags is the
	// list.
	Popup CreateInteractionPromptPopup(
		Ref<IClickable> clickable, bool enqueue, PopupShowBehavior showBehavior, HandFlags handFlags);
	Popup CreateInteractionPromptPopup(
		ClickableGetter getter, bool enqueue, PopupShowBehavior showBehavior, HandFlags handFlags);
	Popup CreateInteractionPromptPopup(std::vector<ClickableGetter> getters, bool enqueue,
		PopupShowBehavior showBehavior, HandFlags handFlags, std::vector<HandFlags> handFlagsPerStep = {},
		std::optional<TimeSpan> delay = {});

	// How battles end.
	Popup CreateDungeonVictory(std::vector<std::shared_ptr<Reward>> rewards);
	Popup CreateDungeonDefeat();
	Popup CreateDefeatedPopup();
	Popup CreateContextualDefeatPopup(std::shared_ptr<MenuTabViewController> menuBar,
		std::shared_ptr<PartySlotsViewController> partySlots, std::shared_ptr<CharacterInfoTabsViewController> infoTabs,
		std::shared_ptr<ICharacterSelectionHandler> selection);

	// The map.
	Popup CreateLevelSelectPopup(const AreaIndex& area, const PopupPresentationArgs& presentation);
	// Regions are pages of the map's popup and have none of their own: this shows nothing.
	Popup CreateRegionMapPopup(
		const AreaData&, std::int32_t, std::function<void(AreaIndex)>, const PopupPresentationArgs&);

	// Lets rewards fly over the popups. Like the stack it is null until the main view has made it.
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
