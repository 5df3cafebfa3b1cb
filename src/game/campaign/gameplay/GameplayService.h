#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/requests/BaseService.h"

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

class AreasManager;
class Economy;
class IBrokerWriter;
class DexService;
class IGameFlowController;
class IGameplayClient;
class IGameplayWriter;
class IPlayerCacheWriter;
class IRosterWriter;
class ITutorialWriter;
struct StageProgress;
struct DefaultBattle;

// The service for the campaign. It refills the queue of battles, reports victories, defeats and captures to the
// backend, and updates the player's stage in the cache. Between battles it heals the critters outside the party.
class GameplayService : public BaseService, public IGameplayService {
public:
	static constexpr const char* AutoCapturePreference = "auto_capture_enabled";

	GameplayService(ServiceContext& context, const Economy& economy, const AreasManager& areasManager,
		IGameplayClient& gameplayClient, IGameplayWriter& gameplayCache, IPlayerCacheWriter& playerCache,
		ITutorialWriter& tutorialCache, IRosterWriter& rosterCache, IBrokerWriter& broker, DexService& dexService)
		: BaseService("GameplayService", context),
		  economy(economy),
		  areasManager(areasManager),
		  gameplayClient(gameplayClient),
		  gameplayCache(gameplayCache),
		  playerCache(playerCache),
		  tutorialCache(tutorialCache),
		  rosterCache(rosterCache),
		  broker(broker),
		  dexService(dexService) {}

	bool fetchingBattles() const override { return isFetching; }
	Task<> Initialize() override;
	[[nodiscard]] CacheUpdate WinBattle() override;
	void LoseBattle() override;
	std::shared_ptr<DefaultBattle> StartBossBattle() override;
	Task<> FetchAreaBattles() override;
	Task<> ResetProgress(CancellationToken cancellation) override;
	void ClearCachedBattles() override;
	void AssignDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) override;
	void DisposeDefaultGameFlowController() override;

	// Captures the wild critter of the current battle for one taming charm. The returned function adds it to the
	// roster. Without a charm that function is empty and the game restarts.
	[[nodiscard]] CacheUpdate CaptureCritter();
	// The selected stage changes at once, the current one after a short delay.
	Task<> SelectStage(AreaIndex stage, CancellationToken cancellation);
	// The setting is stored on the device.
	void SetAutoCapture(bool state);

private:
	bool isIdle() const { return pendingProgressResponses == 0 && !isFetching; }
	void RefillBattles();
	Task<> FetchExtraBattles();

	Task<> ReportVictory(std::shared_ptr<DefaultBattle> battle);
	Task<> ReportDefeat(std::shared_ptr<DefaultBattle> battle, StageProgress expected);
	Task<> ReportCapture(std::string battleId, std::string critterUniqueId);
	void SendBattleEnd(const DefaultBattle& battle);

	StageProgress shownProgress() const;
	void ShowVictory();
	void IncreasePlayerProgress(const DefaultBattle& battle);
	void DecreasePlayerProgress(const DefaultBattle& battle);
	void EnterStage(const AreaIndex& stage);
	void HealCharactersOffBattle(bool fullHeal);

	const Economy& economy;
	const AreasManager& areasManager;
	IGameplayClient& gameplayClient;
	IGameplayWriter& gameplayCache;
	IPlayerCacheWriter& playerCache;
	ITutorialWriter& tutorialCache;
	IRosterWriter& rosterCache;
	IBrokerWriter& broker;
	DexService& dexService;
	// Victories and defeats that the backend has not answered yet. Battles drawn meanwhile could be of the wrong stage.
	std::int32_t pendingProgressResponses = 0;
	std::shared_ptr<DefaultBattle> unshownVictory; // until its animation has ended
	bool isFetching = false;
};

} // namespace critters
