#include "game/app/AppScopeInitializer.h"

#include "game/analytics/BenchmarkManager.h"
#include "game/app/SceneNames.h"
#include "game/app/StartFailure.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/rules/Defines.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/shell/PreloaderViewController.h"
#include "game/shell/audio/AudioViewController.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace critters {

Task<> AppScopeInitializer::StartAsync(CancellationToken cancellation) {
	return StartFailure::Watch(Load(cancellation));
}

Task<> AppScopeInitializer::Load(CancellationToken cancellation) {
	co_await dataPersistenceService.Initialize(platformId.player()->accountId(), cancellation);
	ResetForTournament();
	preloader.InitializationStepComplete(1, 3);
	co_await audio->Load(cancellation);
	benchmarkManager->Initialize();
	benchmarkManager->SetGameLoading();
	co_await LoadGameScene(cancellation);
}

void AppScopeInitializer::ResetForTournament() {
	const std::string& code = Defines::TournamentCode();
	if (code.empty() || LocalPersistenceDevice::GetTournamentCode() != code) return;
	dataPersistenceService.WipeSaveData();
	dataPersistenceService.Load<PlayerStorage>()->serverId = code;
	dataPersistenceService.ForceSave();
	LocalPersistenceDevice::DeleteTournamentCode();
	// Their buttons are locked in the new game, so the player could not turn them off.
	for (const char* preference :
		{GameplayService::AutoCapturePreference, CampaignGameplayViewController::SpeedBoostPreference})
		LocalPersistenceDevice::SetBool(preference, false);
}

Task<> AppScopeInitializer::LoadGameScene(CancellationToken cancellation) {
	const auto scene = Scenes::Add(SceneNames::NewGameScene);
	co_await scene->Activate(cancellation);
	scene->MakeActive();
	preloader.InitializationStepComplete(2, 3);
}

} // namespace critters
