#include "kit/GameWithoutScreens.h"

#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/app/AppDependenciesInitializer.h"
#include "game/app/CacheInitializationService.h"
#include "game/app/GameComponents.h"
#include "game/app/GameServices.h"
#include "game/critters/CharacterFactory.h"
#include "game/dex/IDexClient.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/EventChannels.h"
#include "game/events/GameRestartEvent.h"
#include "game/newgame/NewGameService.h"
#include "game/requests/BackendBroker.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/shell/PreloaderView.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/wallet/IWalletReader.h"
#include "kit/CacheComparison.h"
#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/platform/device/IPlatformIdentification.h"

#include <algorithm>

namespace {

constexpr std::uint64_t Seed = 20250601;

// A fake advertisement provider. A rewarded ad advances the clock and ends at once, with the result that the test has
// set.
class ScriptedAds : public IAdsWrapper {
public:
	explicit ScriptedAds(GameWithoutScreens& game) : game(game) {}

	Task<> Init(std::string, std::shared_ptr<IAnalytics>) override { return Finished(); }
	void OnAppPause(bool) override {}
	Task<RewardedAdsResult> ShowRewarded(std::string) override {
		++game.ads.shown;
		game.clock.Pass(game.ads.seconds);
		return Finished(game.ads.result);
	}
	IEventBinder<>& onAdWatched() override { return watched; }

private:
	GameWithoutScreens& game;
	BindableEvent<> watched;
};

} // namespace

// The process-wide state that survives a restart of the game, in construction order.
struct GameWithoutScreens::Machine {
	TestDevice device;
	TestFolder folder;
	Replaced<ILocalNotifications> notifications{ILocalNotifications::MakeDefault()};
	RecordingLog console;
	Engine engine;
	std::shared_ptr<AppDependenciesInitializer> dependencies;
	Ref<PreloaderView> preloaderView;
};

GameWithoutScreens::GameWithoutScreens(Start start, int starter) : machine(std::make_unique<Machine>()) {
	Catalogue::Open({"build/content"});
	RegisterEngineComponents();
	RegisterGameComponents();
	AppDateTime::SetSource([this] { return clock.now; });
	machine->device.reachable = Reachability::NotReachable;
	machine->preloaderView = &Object::Make("Preloader").Add<PreloaderView>();
	machine->dependencies = Make<AppDependenciesInitializer>(Make<PlatformAuthenticationHandler>());
	Finish(machine->dependencies->Initialize({"default"}, {}));
	machine->dependencies->adsWrapper = std::make_shared<ScriptedAds>(*this);

	Random::Seed(Seed);
	StartRun();
	if (start == Start::WithFirstCritter) {
		Finish(Get<NewGameService>().SelectStarterCritter(starter, {}));
		Reopen();
	}
	log.lines.clear();
}

GameWithoutScreens::~GameWithoutScreens() {
	EndRun();
	machine->dependencies->Dispose();
	NetworkConnection::StopNetworkConnectionChecks();
	machine.reset();
	AppDateTime::SetSource(nullptr);
}

// Repeats the boot steps of the app's scope and of the game's scene, except those that concern screens.
void GameWithoutScreens::StartRun() {
	restartReason.clear();
	scope = Make<Scope>();
	scope->Instance(SharedFrom(machine->preloaderView.get()));
	RegisterGameServices(*scope, *machine->dependencies);
	GameRestartEvent::Bind([this](RestartReason reason) {
		if (restartReason.empty()) restartReason = NameOf(reason);
	});

	const CancellationToken token = scope->token();
	Finish(
		Get<DataPersistenceService>().Initialize(machine->dependencies->identification->player()->accountId(), token));
	dynamic_cast<IStartHook&>(Get<IBrokerWriter>()).Start();
	Get<BackendBroker>().StartAsync(token).Forget();
	Get<RewardApplier>().StartAsync(token).Forget();
	dynamic_cast<IAsyncStartHook&>(Get<IDexClient>()).StartAsync(token).Forget();
	Finish(Get<CacheInitializationService>().Initialize(token));
	for (const auto& feature : scope->GetAll<IInitializableFeature>()) {
		if (!dynamic_cast<AudioViewController*>(feature.get())) feature->Initialize();
	}
}

void GameWithoutScreens::EndRun() {
	scope->Dispose();
	EventChannels::Reset(/*quitting*/ true);
	machine->engine.Step(0);
	scope.reset();
	machine->console.lines.clear();
}

void GameWithoutScreens::Finish(Task<> task) {
	if (!StepUntil(machine->engine, 0, [&] { return task.isEnded(); }))
		throw TimeoutException("The game does not start");
	task.result();
}

void GameWithoutScreens::Pass(double seconds) {
	clock.Pass(seconds);
	machine->engine.Step(seconds);
}

void GameWithoutScreens::Reopen(double secondsAway) {
	AppStateChangedEvent::Trigger(ApplicationState::Paused);
	EndRun();
	clock.now = clock.now.AddSeconds(secondsAway);
	StartRun();
}

void GameWithoutScreens::Restart() {
	EndRun();
	StartRun();
}

void GameWithoutScreens::Give(const RewardPack& pack) {
	Get<RewardApplier>().ApplyRewards(pack, RewardSource::Cheats, /*allowExceedingSetLimit*/ true);
	Get<DataPersistenceService>().Save();
	Get<IRewarderService>().ApplyRewardPack(&pack, RewardSource::Cheats);
}

void GameWithoutScreens::SetAmount(ItemType type, std::int64_t amount) {
	Get<BackendBroker>().Set(type, amount, RewardSource::Cheats, ConsumeSource::Cheats);
	Get<DataPersistenceService>().Save();
	Get<IBrokerWriter>().Set(type, amount, RewardSource::Cheats, ConsumeSource::Cheats);
}

std::shared_ptr<NewCharacterHandler> GameWithoutScreens::GiveCritter(const std::string& species, Gender gender) {
	const auto critter = Get<CharacterFactory>().InstantiateCharacter(species, RewardSource::Cheats);
	critter->SetGender(gender);
	Give(*RewardPackBuilder().WithCharacter(*critter).BuildPack());
	return Get<IRosterReader>().GetCharacterHandler(critter->uniqueId());
}

std::shared_ptr<CharacterEquipmentInstance> GameWithoutScreens::GiveRelic(
	EquipmentType slot, std::uint8_t rank, EquipmentSet::SetEffect set) {
	const CharacterEquipmentInstance relic(set, rank, Rarity::Rare, slot, RewardSource::Cheats);
	Give(*RewardPackBuilder().WithEquipment(relic).BuildPack());
	return Get<IEquipmentsWriter>().GetInstance(relic.uniqueId());
}

std::int64_t GameWithoutScreens::Amount(ItemType type) {
	return Get<IWalletReader>().walletBinders().At(type)->value();
}

std::shared_ptr<NewCharacterHandler> GameWithoutScreens::Leader() { return Get<IRosterReader>().GetPartyMember(0); }

std::string GameWithoutScreens::Disagreements() { return CompareCachesWithSave(*scope); }

bool GameWithoutScreens::HasLogged(std::string_view text) const {
	return std::ranges::any_of(log.lines, [text](const std::string& line) { return line.contains(text); });
}
