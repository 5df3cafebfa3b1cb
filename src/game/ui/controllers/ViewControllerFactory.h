/*
 * Gives callers one place to create view controllers, without the headers of the single screens.
 * Create forwards its arguments to the injection scope, while the named functions fix what each
 * screen takes. Results of some calls are arguments of others: a wallet goes into
 * CreatePopupStack, and both go into CreateCampaignMode, so the order of creation follows from the
 * parameters. Two values are set from outside after construction: the rewarder, and the address of
 * the battle's scene, which has to be set before InstantiateGameState.
 */
#pragma once

#include "game/ui/controllers/IViewController.h"
#include "game/ui/controllers/ViewControllerContext.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

// With its underlying type given, an enum can be passed by value before its values are known. The
// type must match the one in the full definition, or the program does not compile.
enum class StoreSection : std::int32_t;
enum class WalletType : std::int32_t;

enum class CharacterInfoTabType : std::uint8_t;
enum class ItemType : std::uint8_t;
enum class MenuTabType : std::uint8_t;
// Forward declarations are enough here, since a shared_ptr to an incomplete class can be declared,
// passed and returned. Code that calls members of a controller, or converts it to a Controller,
// needs the header of its class.
class AreaNameTransitionViewController;
class AutoCaptureButtonViewController;
class BattleTimerViewController;
class BossHpBarViewController;
class BossTransitionViewController;
class CampaignGameplayViewController;
class CaptureModeViewController;
class CharacterCardView;
class CharacterCardViewController;
class CharacterInfoTabsViewController;
class CharacterPackOfferViewController;
class CharacterSkillsView;
class CharacterSkillsViewController;
class CloudTransitionViewController;
class DexButtonViewController;
class DungeonGameplayLootViewController;
class DungeonGameplayViewController;
class EquipmentCardViewController;
class FadeTransitionViewController;
class GameStateController;
class GameplayElementsViewController;
class GameplayTransitionsViewController;
class IBossButtonViewController;
class ICharacterSelectionHandler;
class IGameFlowController;
class IPartyProvider;
class IRewarder;
class IncreaseRosterButtonView;
class IncreaseRosterButtonViewController;
class ItemCardViewController;
class MenuTabViewController;
class PartyCharacterCard;
class PartyCharacterCardViewController;
class PartySlotsViewController;
class PopupStackViewController;
class PortalTransitionViewController;
class QuestsButtonViewController;
class RegionMapViewController;
class RewarderViewController;
class SimpleOfferViewController;
class SimplePartySlotsViewController;
class SpeedUpButtonViewController;
class StoreProductInstanceV2;
class StoreSectionV2ViewController;
class WalletViewController;
class WorldMapViewController;

// The screens that show a critter's skills.
ENUM(CharacterSkillsViewType, Default, NewGame);

// The factory for the view controllers of all screens that are not popups. The caller loads, owns and disposes the
// controller. Each function is defined in the <Feature>Screens.cpp of its feature.
class ViewControllerFactory final : public Owned {
public:
	using Controller = std::shared_ptr<IViewController>;
	using Wallet = std::shared_ptr<WalletViewController>;
	using PopupStack = std::shared_ptr<PopupStackViewController>;
	using MenuBar = std::shared_ptr<MenuTabViewController>;
	using Selection = std::shared_ptr<ICharacterSelectionHandler>;
	using Party = std::shared_ptr<IPartyProvider>;
	using Flow = std::shared_ptr<IGameFlowController>;
	using Product = std::shared_ptr<StoreProductInstanceV2>;

	// Both arguments are kept as references and must outlive the factory. A ViewControllerContext
	// cannot be asked for here, because its own constructor needs a finished factory.
	ViewControllerFactory(Scope& resolver, IRemoteConfig& remoteConfig)
		: resolver(resolver), remoteConfig(remoteConfig) {}

	// Creates any controller. The constructor gets these arguments, followed by the ViewControllerContext.
	template<class T, class... Arguments>
	std::shared_ptr<T> Create(Arguments&&... arguments) {
		// Forwarding keeps lvalues as references and lets temporaries be moved, so a shared
		// pointer passed with std::move is not copied on the way.
		return resolver.Create<T>(std::forward<Arguments>(arguments)...);
	}

	// The main view and the game modes.
	Controller CreateGameView();
	// Returns the concrete type, since CreatePopupStack, CreateRewarder and both game modes ask
	// for a WalletViewController and would not accept a plain Controller.
	Wallet CreateWallet(const OrderedSet<ItemType>& currenciesToPresent, WalletType walletType);
	// Needs the wallet, so it comes second: wallet, then popup stack, then the campaign or dungeon
	// mode that receives both.
	PopupStack CreatePopupStack(Wallet wallet);
	std::shared_ptr<RewarderViewController> CreateRewarder(Wallet wallet);
	// The returned bar is an argument of the functions for a critter's details below, so it has to
	// be created before them.
	MenuBar CreateMenuTab(Selection selection);
	std::shared_ptr<CloudTransitionViewController> CreateCloudTransition();
	// A function that returns Controller exposes only the IViewController interface. To call
	// anything more specific on the result, change the return type to the concrete class, as its
	// neighbours do.
	Controller CreateNotificationCelebration();
	Controller CreateNewGame();
	// The initial tab is a parameter of the campaign mode only; the dungeon mode takes just the
	// wallet and the popup stack.
	Controller CreateCampaignMode(Wallet wallet, PopupStack popupStack, MenuTabType initialMenuTab);
	Controller CreateDungeonMode(Wallet wallet, PopupStack popupStack);
	std::shared_ptr<CampaignGameplayViewController> CreateCampaignGameplay();
	std::shared_ptr<DungeonGameplayViewController> CreateDungeonGameplay();
	Controller CreatePlayerProfileView();

	// The display around the battle.
	std::shared_ptr<GameplayElementsViewController> CreateGameplayElements();
	// The flow is passed as a shared pointer, so one flow object can be given to the capture mode,
	// the boss button, the banner and the HP bar alike.
	std::shared_ptr<CaptureModeViewController> CreateCaptureMode(Flow flow);
	std::shared_ptr<IBossButtonViewController> CreateBossButton(Flow flow);
	Controller CreateDefaultBossBanner(Flow flow);
	std::shared_ptr<BossHpBarViewController> CreateBossHpBar(Flow flow);
	std::shared_ptr<BattleTimerViewController> CreateBattleTimer();
	Controller CreateAreaProgress();
	Controller CreateAreaInformation();
	// Takes a Ref and not a shared pointer, as the GameStateController belongs to a scene object.
	// That object comes from InstantiateGameState, so call that first to have something to refer
	// to.
	Controller CreateFarmProgress(Ref<GameStateController> gameState);
	Controller CreateDungeonAreaInfo();
	std::shared_ptr<DungeonGameplayLootViewController> CreateDungeonGameplayLoot();
	std::shared_ptr<PartySlotsViewController> CreatePartySlots(Party party);
	std::shared_ptr<SimplePartySlotsViewController> CreateSimplePartySlots(Party party);

	// The buttons beside the battle.
	std::shared_ptr<AutoCaptureButtonViewController> CreateAutoCaptureButton();
	std::shared_ptr<SpeedUpButtonViewController> CreateSpeedUpButton(
		std::int32_t speedMultiplier, const std::string& saveKey, bool unlockable);
	std::shared_ptr<QuestsButtonViewController> CreateQuestsButton();
	std::shared_ptr<DexButtonViewController> CreateDexButton();
	Controller CreateHomeOfferButton();
	Controller CreateStageLeaderboardButton();
	Controller CreateFeaturesUnlockButton();
	Controller CreateResumeAdventureButton();
	Controller CreateSettingsButton();

	// Transitions and maps.
	std::shared_ptr<GameplayTransitionsViewController> CreateGameplayTransitions(Party party);
	// Takes the same kind of party provider as the party slots and CreateGameplayTransitions, so
	// one provider can serve them all.
	std::shared_ptr<BossTransitionViewController> CreateBossTransition(Party party);
	std::shared_ptr<FadeTransitionViewController> CreateFadeTransition();
	std::shared_ptr<PortalTransitionViewController> CreatePortalTransition();
	std::shared_ptr<AreaNameTransitionViewController> CreateAreaNameTransition();
	Controller CreateMiniMap();
	std::shared_ptr<WorldMapViewController> CreateWorldMap();
	std::shared_ptr<RegionMapViewController> CreateRegionMap();

	// Cards. A critter's card that is given no view instantiates its own template.
	std::shared_ptr<CharacterCardViewController> CreateCharacterCard(Ref<CharacterCardView> view = nullptr);
	// The view has no default here, unlike in CreateCharacterCard, so the caller has to pass one
	// explicitly.
	std::shared_ptr<PartyCharacterCardViewController> CreatePartyCharacterCard(Ref<PartyCharacterCard> view);
	std::shared_ptr<EquipmentCardViewController> CreateEquipmentCard();
	std::shared_ptr<ItemCardViewController> CreateItemCard();
	// Leaving out the view passes a null reference.
	std::shared_ptr<IncreaseRosterButtonViewController> CreateIncreaseRosterButton(
		Ref<IncreaseRosterButtonView> view = nullptr);

	// Details of the selected critter.
	std::shared_ptr<CharacterInfoTabsViewController> CreateCharacterInfoTabs(MenuBar menuBar, Selection selection);
	Controller CreateCharacterInfoTab(MenuBar menuBar, Selection selection, CharacterInfoTabType tab);
	// The selection comes before the menu bar here, the reverse of the two functions above. Their
	// types are unrelated, so mixing them up fails to compile.
	std::shared_ptr<CharacterSkillsViewController> CreateCharacterSkills(
		Selection selection, MenuBar menuBar, Ref<CharacterSkillsView> view, CharacterSkillsViewType viewType);

	// The store.
	std::shared_ptr<SimpleOfferViewController> CreateSimpleOffer(Product product);
	std::shared_ptr<CharacterPackOfferViewController> CreateCharacterPackOffer(Product product);
	std::shared_ptr<StoreSectionV2ViewController> CreateStoreSectionV2(
		StoreSection section, const OrderedSet<std::string>& productIds);

	// Animates rewards over the battle. Null until the main view is loaded.
	const std::shared_ptr<IRewarder>& gameplayRewarder() const { return gameplayRewarder_; }
	// Replaces the previous rewarder, and null clears it. The getter returns a reference to this
	// same member, so a caller that must keep one rewarder across a change has to copy the shared
	// pointer.
	void AssignRewarder(std::shared_ptr<IRewarder> rewarder) { gameplayRewarder_ = std::move(rewarder); }

	// The address of the battle's scene. InstantiateGameState creates that scene, with a GameStateController at its
	// root.
	void SetGameStateControllerTemplate(AssetKey address) { gameStateControllerTemplate = std::move(address); }
	// Uses the address as it is at the moment of the call; setting another one later does not
	// affect a scene that already exists.
	Object& InstantiateGameState();

private:
	// Also handed to the instantiated battle scene, not just used by Create.
	Scope& resolver;
	IRemoteConfig& remoteConfig;
	// Shared ownership: the factory keeps the rewarder alive until another is assigned or the
	// factory itself is destroyed.
	std::shared_ptr<IRewarder> gameplayRewarder_;
	AssetKey gameStateControllerTemplate;
};

} // namespace critters
