// Weak definitions of the factory operations. A feature that defines an operation in its <Feature>Screens.cpp replaces
// the one here; until then the operation warns and shows nothing. This file goes when no operation needs it.

#include "engine/tasks/Waits.h"
#include "game/logging/AppLogger.h"
#include "game/roster/IRosterReader.h"
#include "game/shell/PreloaderViewController.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/shell/menu/UINavigator.h"
#include "game/ui/controllers/DummyViewController.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/widgets/IClickable.h"

namespace {

// Callers pass __func__, which holds the bare function name without its class. The log then reads,
// for example, "There is no screen for CreateQuests".
void Warn(const char* operation) { AppLogger::Warn(std::string("There is no screen for ") + operation); }

// Is never shown, and dismisses itself in the next frame.
class EmptyPopup final : public PopupViewController<DummyView> {
public:
	explicit EmptyPopup(ViewControllerContext& context) : PopupViewController(context) {}
	// There is no content that could be switched on or off.
	void SetInteractable(bool) override {}

private:
	// Opening and closing both finish without suspending, since there is nothing to load or
	// animate.
	Task<> OnOpen(CancellationToken) override { co_return; }
	Task<> OnClose(CancellationToken) override { co_return; }
};

// Gives the caller a real popup object instead of null, so code that keeps or observes the result
// works as with a built popup. The close is requested before the caller receives it, so no input
// from the player is needed to get rid of it.
std::shared_ptr<IPopup> NoPopup(PopupFactory& factory, const char* operation) {
	Warn(operation);
	// Creating it through the factory supplies the ViewControllerContext that the constructor
	// needs.
	const auto popup = factory.Create<EmptyPopup>();
	popup->Close();
	return popup;
}

// The first member of the party is always the selected one.
class LeaderSelection final : public ICharacterSelectionHandler {
public:
	// The leader is read once, here, and the roster is not kept. The roster only has to be valid
	// during construction.
	explicit LeaderSelection(IRosterReader& roster) : selected(false, roster.GetPartyMember(0)) {}
	IEventBinder<std::shared_ptr<NewCharacterHandler>>& selectedCharacterBinder() override { return selected; }
	// The index is ignored, because the selection is fixed to the leader.
	void Set(std::int32_t) override {}

private:
	BindableEvent<std::shared_ptr<NewCharacterHandler>> selected;
};

// A campaign that consists of the menu bar.
class MenuOnlyCampaign final : public ViewController<DummyView> {
public:
	explicit MenuOnlyCampaign(ViewControllerContext& context) : ViewController(context) {}

private:
	// The order matters. The menu is loaded first, because the two services below are handed this
	// same menu, and the preloader goes last, so the player does not see the screen before it is
	// wired up. If the load throws, for example on cancellation, the steps below are skipped and
	// this method does not hide the preloader.
	Task<> OnLoadComplete(CancellationToken cancellation) override {
		// The menu needs a selection to work with, and LeaderSelection provides one without any
		// roster screen.
		const auto menu = viewControllerFactory.CreateMenuTab(
			std::make_shared<LeaderSelection>(resolver.Reference<IRosterReader>()));
		co_await LoadChild(menu, viewObject(), cancellation);
		resolver.Reference<UIPointsOfInterest>().AssignMenuTabUIPositionProvider(menu);
		resolver.Reference<UINavigator>().Setup(menu);
		resolver.Reference<PreloaderViewController>().Hide();
	}
};

} // namespace

// A weak definition gives way at link time to an ordinary one with the same signature, without a
// duplicate symbol error. The object file with the ordinary definition must really be part of the
// link, otherwise this one stays in use. The return type stands after the arrow because names
// there are looked up inside the class, so Controller needs no qualification.
[[gnu::weak]] auto ViewControllerFactory::CreateCampaignMode(Wallet, PopupStack, MenuTabType) -> Controller {
	Warn(__func__);
	// The three arguments are unused. The wallet, popup stack and start tab have no effect on this
	// campaign.
	return Create<MenuOnlyCampaign>();
}

[[gnu::weak]] auto ViewControllerFactory::CreateNewGame() -> Controller {
	Warn(__func__);
	// The dummy controller is given only a view name, so the loading screen is hidden here. In
	// CreateCampaignMode that is left to MenuOnlyCampaign, which does it once its menu is loaded.
	resolver.Reference<PreloaderViewController>().Hide();
	return Create<DummyViewController>(std::string("DummyView"));
}

// clang-format off
#define UNBUILT_POPUP(operation) \
	[[gnu::weak]] auto PopupFactory::operation -> Popup { return NoPopup(*this, __func__); }
// The operation is passed with its whole parameter list. Commas inside the parentheses do not
// split a macro argument, so CreateSpeedUpButton(std::int32_t, const std::string&, bool) arrives
// as one piece. The parameters have no names, which also avoids warnings about unused ones. The
// result is a working controller with an empty view, so the caller can load it like any other.
#define UNBUILT_CONTROLLER(operation) \
	[[gnu::weak]] auto ViewControllerFactory::operation -> Controller { \
		Warn(__func__); \
		return Create<DummyViewController>(std::string("DummyView")); \
	}
// These operations promise a specific controller type, which the general dummy cannot stand in
// for, so they return null. A caller has to test the result before using it. Type comes first and
// must not contain a comma outside parentheses.
#define UNBUILT_NULL(Type, operation) \
	[[gnu::weak]] auto ViewControllerFactory::operation -> std::shared_ptr<Type> { Warn(__func__); return nullptr; }

// Each line expands to a complete function, so no semicolon follows. Choose the macro by the
// declared return type: UNBUILT_CONTROLLER for Controller, UNBUILT_NULL for a pointer to a
// specific type. For example, UNBUILT_NULL(DexButtonViewController, CreateDexButton()) defines a
// weak ViewControllerFactory::CreateDexButton that warns with its own name and returns a null
// pointer. The parameter types must match the declaration in the class, or the definition does not
// compile.
UNBUILT_CONTROLLER(CreateNotificationCelebration())
UNBUILT_CONTROLLER(CreateDungeonMode(Wallet, PopupStack))
UNBUILT_NULL(CampaignGameplayViewController, CreateCampaignGameplay())
UNBUILT_NULL(DungeonGameplayViewController, CreateDungeonGameplay())
UNBUILT_CONTROLLER(CreatePlayerProfileView())
UNBUILT_NULL(GameplayElementsViewController, CreateGameplayElements())
UNBUILT_NULL(CaptureModeViewController, CreateCaptureMode(Flow))
UNBUILT_NULL(IBossButtonViewController, CreateBossButton(Flow))
UNBUILT_CONTROLLER(CreateDefaultBossBanner(Flow))
UNBUILT_NULL(BossHpBarViewController, CreateBossHpBar(Flow))
UNBUILT_NULL(BattleTimerViewController, CreateBattleTimer())
UNBUILT_CONTROLLER(CreateAreaProgress())
UNBUILT_CONTROLLER(CreateAreaInformation())
UNBUILT_CONTROLLER(CreateFarmProgress(Ref<GameStateController>))
UNBUILT_CONTROLLER(CreateDungeonAreaInfo())
UNBUILT_NULL(DungeonGameplayLootViewController, CreateDungeonGameplayLoot())
UNBUILT_NULL(PartySlotsViewController, CreatePartySlots(Party))
UNBUILT_NULL(SimplePartySlotsViewController, CreateSimplePartySlots(Party))
UNBUILT_NULL(AutoCaptureButtonViewController, CreateAutoCaptureButton())
UNBUILT_NULL(SpeedUpButtonViewController, CreateSpeedUpButton(std::int32_t, const std::string&, bool))
UNBUILT_NULL(QuestsButtonViewController, CreateQuestsButton())
UNBUILT_NULL(DexButtonViewController, CreateDexButton())
UNBUILT_CONTROLLER(CreateHomeOfferButton())
UNBUILT_CONTROLLER(CreateStageLeaderboardButton())
UNBUILT_CONTROLLER(CreateFeaturesUnlockButton())
UNBUILT_CONTROLLER(CreateResumeAdventureButton())
UNBUILT_CONTROLLER(CreateSettingsButton())
UNBUILT_NULL(GameplayTransitionsViewController, CreateGameplayTransitions(Party))
UNBUILT_NULL(BossTransitionViewController, CreateBossTransition(Party))
UNBUILT_NULL(FadeTransitionViewController, CreateFadeTransition())
UNBUILT_NULL(PortalTransitionViewController, CreatePortalTransition())
UNBUILT_NULL(AreaNameTransitionViewController, CreateAreaNameTransition())
UNBUILT_CONTROLLER(CreateMiniMap())
UNBUILT_NULL(WorldMapViewController, CreateWorldMap())
UNBUILT_NULL(RegionMapViewController, CreateRegionMap())
UNBUILT_NULL(CharacterCardViewController, CreateCharacterCard(Ref<CharacterCardView>))
UNBUILT_NULL(PartyCharacterCardViewController, CreatePartyCharacterCard(Ref<PartyCharacterCard>))
UNBUILT_NULL(EquipmentCardViewController, CreateEquipmentCard())
UNBUILT_NULL(ItemCardViewController, CreateItemCard())
UNBUILT_NULL(IncreaseRosterButtonViewController, CreateIncreaseRosterButton(Ref<IncreaseRosterButtonView>))
UNBUILT_NULL(CharacterInfoTabsViewController, CreateCharacterInfoTabs(MenuBar, Selection))
UNBUILT_CONTROLLER(CreateCharacterInfoTab(MenuBar, Selection, CharacterInfoTabType))
UNBUILT_NULL(CharacterSkillsViewController, CreateCharacterSkills(Selection, MenuBar, Ref<CharacterSkillsView>, CharacterSkillsViewType))
UNBUILT_NULL(SimpleOfferViewController, CreateSimpleOffer(Product))
UNBUILT_NULL(CharacterPackOfferViewController, CreateCharacterPackOffer(Product))
UNBUILT_NULL(StoreSectionV2ViewController, CreateStoreSectionV2(StoreSection, const OrderedSet<std::string>&))

UNBUILT_POPUP(CreateDexMenuPopup())
UNBUILT_POPUP(CreateCampaignMapPopup())
UNBUILT_POPUP(CreateBreedingPopup())
UNBUILT_POPUP(CreateRosterPopup(Critter))
UNBUILT_POPUP(CreateTrainPopup(Critter))
UNBUILT_POPUP(CreateDungeonList())
UNBUILT_POPUP(CreateStorePopup(const PopupPresentationArgs&, TargetSection))
UNBUILT_POPUP(CreateOfferPopup(Product))
[[gnu::weak]] auto PopupFactory::CreatePurchaseConfirmation(Product, bool& autoClaim) -> Popup {
	// This output parameter is why the operation is written out: the macro has no place for an
	// extra statement. Setting it gives the caller a defined value, and false means that nothing
	// is claimed automatically for a purchase nobody confirmed.
	autoClaim = false;
	return NoPopup(*this, __func__);
}
// Unlike the operation above, this one has no output parameter, so the macro is enough.
UNBUILT_POPUP(CreatePurchaseConfirmationPopup(Product))
UNBUILT_POPUP(CreatePurchaseSuccess(Product))
UNBUILT_POPUP(CreateOutOfResources(ItemType, const PopupPresentationArgs&))
UNBUILT_POPUP(CreateCharacterDetails(std::shared_ptr<ICharacterInstance>))
UNBUILT_POPUP(CreateItemDetails(ItemType, std::int64_t))
UNBUILT_POPUP(CreateEquipmentDetails(Equipment))
UNBUILT_POPUP(CreateTotalStatsPopup(Critter))
UNBUILT_POPUP(CreateTraitAffinityPopup())
UNBUILT_POPUP(CreateCharacterPresenterPopup(Critter, CharacterPresenterType, const PopupPresentationArgs&))
UNBUILT_POPUP(CreatePartySelection(Party, const Velmora::LocalizedString&, UIButtonIcon, const Color&, std::shared_ptr<DungeonConfig>))
UNBUILT_POPUP(CreatePartyManagement(Party))
UNBUILT_POPUP(CreateSkillUnlockPopup(Critter, std::int32_t))
UNBUILT_POPUP(CreateRankUpPopup(PopupShowBehavior, Critter))
UNBUILT_POPUP(CreateSkillUpPopup(PopupShowBehavior, std::shared_ptr<NewSkillHandler>, Critter, std::int32_t, bool))
UNBUILT_POPUP(CreateEvolutionGuidePopup())
UNBUILT_POPUP(CreateCharacterEvolutionPopup(bool, Critter))
UNBUILT_POPUP(CreateEquipmentUpgrade(Equipment, Critter, bool))
UNBUILT_POPUP(CreateEquipmentSell())
UNBUILT_POPUP(CreateDexPopup(bool, bool, const std::string&, bool, bool, bool))
UNBUILT_POPUP(CreateDexLeaderboardPopup())
UNBUILT_POPUP(CreateDexScoreSystem())
UNBUILT_POPUP(CreateStageLeaderboardPopup())
UNBUILT_POPUP(CreatePlayerProfileEditPopup())
UNBUILT_POPUP(CreateQuests())
UNBUILT_POPUP(CreateFeaturesUnlockPreview())
UNBUILT_POPUP(CreateFeatureUnlockFtuePopup(std::shared_ptr<FeatureUnlockInformation>))
UNBUILT_POPUP(CreateAfkRewards(std::shared_ptr<IRewarder>))
UNBUILT_POPUP(CreateAfkDetails())
UNBUILT_POPUP(CreateSettingsPopup())
UNBUILT_POPUP(CreateRateUsPopup())
UNBUILT_POPUP(CreateDialoguePopup(std::shared_ptr<IAsyncSpriteProvider>, const std::string&, const std::string&, const std::vector<std::string>&, const std::string&, bool, bool, PopupShowBehavior))
UNBUILT_POPUP(CreateInteractionPromptPopup(std::vector<ClickableGetter>, bool, PopupShowBehavior, HandFlags, std::vector<HandFlags>, std::optional<TimeSpan>))
UNBUILT_POPUP(CreateDungeonVictory(std::vector<std::shared_ptr<Reward>>))
UNBUILT_POPUP(CreateDungeonDefeat())
UNBUILT_POPUP(CreateDefeatedPopup())
UNBUILT_POPUP(CreateContextualDefeatPopup(std::shared_ptr<MenuTabViewController>, std::shared_ptr<PartySlotsViewController>, std::shared_ptr<CharacterInfoTabsViewController>, std::shared_ptr<ICharacterSelectionHandler>))
UNBUILT_POPUP(CreateLevelSelectPopup(const AreaIndex&, const PopupPresentationArgs&))
// clang-format on
