#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/requests/BaseService.h"

#include <cstdint>
#include <memory>
#include <string>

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

// The campaign's service. It keeps the queue of battles filled, reports victories, defeats and captures to the backend,
// and moves the player's stage as the screens show it. Between battles it heals the critters that rest outside the
// party.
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

	// Pays a taming charm for the wild critter of the battle in progress. The update puts it into the roster; it is
	// empty, and the game restarts, when there is no charm.
	[[nodiscard]] CacheUpdate CaptureCritter();
	// The selected stage changes at once, the one being played a moment later.
	Task<> SelectStage(AreaIndex stage, CancellationToken cancellation);
	// The device remembers it.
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
	bool isFetching = false;
};
